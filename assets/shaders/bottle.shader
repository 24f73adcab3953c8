// The liquid of the rainbow meter. Its picture is a map: red runs from left to right, green upwards.
property float _Filling 0

fragment
vec4 fragment() {
    vec4 map = texture(_MainTex, uv);
    vec2 at = map.rg / max(map.a, 0.01);
    float wave = sin(at.x * 11.0 + _Time * 2.6) * 0.012 + sin(at.x * 19.0 - _Time * 1.7) * 0.006;
    // A drop is always in it, so that one sees what it is for; only a full one rises into the neck.
    float depth = mix(0.09, 0.82, _Filling) + 0.2 * smoothstep(0.96, 1.0, _Filling) + wave - at.y;
    float hue = max(0.86 - at.y * 1.05, 0.02) + sin(at.x * 6.0 + _Time * 1.1) * 0.035 + sin(at.x * 13.0 - _Time * 0.8) * 0.012;
    vec3 liquid = mix(vec3(1.0), smoothstep(0.0, 1.0, abs(mod(hue * 6.0 + vec3(0.0, 4.0, 2.0), 6.0) - 3.0) - 1.0), 0.8);

    vec2 fizz = vec2(at.x * 9.0, at.y * 7.6 - _Time * 0.7 + sin(floor(at.x * 9.0) * 12.9) * 4.0);
    float bubble = smoothstep(0.13, 0.08, length(fract(fizz) - 0.5)) * step(0.35, sin(floor(fizz.x) * 7.1 + floor(fizz.y) * 3.7));
    liquid = mix(liquid, vec3(1.0), 0.7 * max(bubble, smoothstep(0.035, 0.015, depth)));
    return vec4(liquid, 1.0) * smoothstep(0.0, 0.008, depth) * map.a * color;
}
