// A picture that can light up.
property float _Glow 0

fragment
vec4 fragment() {
    vec4 picture = texture(_MainTex, uv, -0.5) * color;
    return vec4(min(picture.rgb + _Glow * picture.a, picture.a), picture.a);
}
