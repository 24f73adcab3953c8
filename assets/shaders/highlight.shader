// A shade over the whole screen, with soft holes where the grab in `_MainTex` shows anything.
property float _Transparency 0
property color _Shade #140a2cb4

fragment
vec4 fragment() {
    float hole = 0.0;
    for (int x = -1; x <= 1; ++x)
        for (int y = -1; y <= 1; ++y)
            hole += texture(_MainTex, screen + vec2(x, y) * 1.5 * _MainTexSize.zw).a / 9.0;
    return _Shade * (1.0 - smoothstep(0.0, 0.6, hole)) * _Transparency;
}
