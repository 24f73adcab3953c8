// Lets a picture ripple like water.
property float _Strength 0.04

fragment
vec4 fragment() {
    vec2 at = uv + vec2(sin(uv.y * 160.0 + _Time * 3.0), 0) * _Strength * 0.1;
    return texture(_MainTex, at) * color;
}
