// A running belt of dark rubber, its tread pointing ahead. Its picture is a map of one cell: red runs along the belt,
// green across it.
property float _Position 0

fragment
vec4 fragment() {
    vec4 map = texture(_MainTex, uv);
    vec2 at = map.rg / max(map.a, 0.01);
    float across = abs(at.y - 0.5);
    float tread = fract((at.x - _Position + across * 0.4) * 4.0);
    float raised = smoothstep(0.0, 0.12, tread) - smoothstep(0.6, 0.72, tread);
    vec3 belt = mix(vec3(0.16, 0.18, 0.23), vec3(0.28, 0.31, 0.38), raised);
    belt += 0.12 * smoothstep(0.08, 0.0, abs(tread - 0.12)); // the light on its edge
    belt *= 1.0 - 0.45 * smoothstep(0.32, 0.5, across);
    return vec4(belt, 1.0) * map.a * color;
}
