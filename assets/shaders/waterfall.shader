// Falling water on a ribbon that runs downwards: blue and smooth at the lip, white further down.
property texture _Grain white repeat
property color _Water #4cb4e4
property float _Length 860

fragment
vec4 fragment() {
    float way = uv1.w / _Length;
    float fall = sqrt(way + 0.05) - _Time * 0.42; // ever faster
    float streaks = texture(_Grain, vec2(uv1.z / 330.0, fall * 0.3)).r * 0.6 +
                    texture(_Grain, vec2(uv1.z / 170.0, fall * 0.5 - _Time * 0.1)).g * 0.4;
    vec3 paint = _Water.rgb * (0.8 + streaks * 0.45 - uv1.z * 0.0004);
    float white = streaks + way * 0.24 + 0.12 * (1.0 - smoothstep(0.0, 0.5, uv.x));
    paint = mix(paint, vec3(0.97, 1.0, 1.0), 0.35 * smoothstep(0.57, 0.6, white) + 0.6 * smoothstep(0.68, 0.72, white));

    // It grows out of the river above, and shines where it bends over the lip.
    float lip = (way - 0.3 + uv1.z * uv1.z * 3e-6 + (streaks - 0.5) * 0.12) / 0.035;
    paint = mix(paint, vec3(0.9, 1.0, 1.0), 0.65 * exp(-lip * lip));
    float sides = smoothstep(0.1, 0.16, uv.x + (streaks - 0.5) * 0.3 * min(uv.x * 9.0, 1.0));
    return vec4(paint, 1.0) * sides * smoothstep(0.15, 0.26, way) * (1.0 - smoothstep(0.8, 0.9, way));
}
