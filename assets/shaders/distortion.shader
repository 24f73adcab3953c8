// Bends what lies behind it. Its picture is a map: red and green say whither, its opacity how far.
property texture _GrabTexture clear
property float _Strength 0.03

fragment
vec4 fragment() {
    vec4 map = texture(_MainTex, uv);
    vec2 outwards = map.rg * 2.0 - map.a;
    vec3 behind = texture(_GrabTexture, screen - outwards * vec2(0.6, 1.0) * _Strength * color.a).rgb;
    return vec4(behind + 0.1 * map.a * color.a, 1.0) * smoothstep(0.0, 0.2, map.a * color.a);
}
