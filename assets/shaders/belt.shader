// A running belt of slats with arrows. Its picture is a map of one cell: red runs along the belt, green across it.
property float _Position 0

fragment
vec4 fragment() {
    vec4 map = texture(_MainTex, uv);
    vec2 at = map.rg / max(map.a, 0.01);
    float along = at.x - _Position, across = abs(at.y - 0.5);
    float slat = fract(along * 6.0);
    vec3 belt = mix(vec3(0.36, 0.39, 0.47), vec3(0.5, 0.54, 0.62), slat);
    belt *= mix(0.55, 1.0, smoothstep(0.0, 0.16, min(slat, 1.0 - slat)));
    // Where two cells meet, so that it is seen between their chips.
    float arrow = smoothstep(0.075, 0.055, abs(fract(along + across * 0.42 + 0.41) - 0.5));
    belt = mix(belt, vec3(1.0, 0.78, 0.2), arrow * step(across, 0.44));
    return vec4(belt, 1.0) * map.a * color;
}
