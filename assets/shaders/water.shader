// Water between its banks. `uv.x` is 0 on the grass and 1 where it is deepest; it flows along `uv1.w`.
property texture _Grain white repeat
property color _Shallow #86e0de
property color _Deep #3aa5dc
property color _Sand #e8cf96
property color _Bank #a9794a
property float _Flow 70

fragment
vec4 fragment() {
    vec2 ground = world * vec2(1.0, 2.0);
    float wide = texture(_Grain, ground / 1900.0).g, fine = texture(_Grain, ground / 330.0).r;
    float blades = texture(_Grain, world / 400.0).b - 0.5;
    float inside = uv.x + (wide - 0.5) * 0.3 * min(uv.x * 5.0, 1.0);

    // Two sheets of ripples slide over each other; where they match, the light gathers in lines.
    vec2 stream = uv1.zw - vec2(0.0, _Time * _Flow);
    float one = texture(_Grain, stream / vec2(900.0, 900.0)).r;
    float other = texture(_Grain, (stream + _Time * vec2(7.0, _Flow * 0.45)) / vec2(760.0, 620.0)).g;

    // The far bank shows its face and shades the water; the near one is a beach.
    float steep = smoothstep(-0.25, 0.3, dot(uv1.xy, vec2(-0.45, 0.9)));
    float shore = 0.33 + 0.012 * sin(_Time * 1.3 + wide * 30.0);
    vec3 land = mix(_Sand.rgb, _Bank.rgb, steep * 0.8) * (0.82 + fine * 0.4);
    land *= 1.0 - 0.14 * smoothstep(shore - 0.08, shore, inside) - 0.22 * steep * (1.0 - smoothstep(0.17, 0.25, inside));

    float depth = inside - shore;
    vec3 water = mix(_Shallow.rgb, _Deep.rgb, smoothstep(0.0, 0.5, depth + (one - 0.5) * 0.35));
    water *= 1.0 - vec3(0.3, 0.17, 0.1) * steep * (1.0 - smoothstep(0.08, 0.2, depth));
    water += vec3(0.12, 0.1, 0.05) * (1.0 - smoothstep(0.01, 0.07, abs(one - other)));
    float foam = 1.0 - smoothstep(0.0, 0.02, depth - 0.012 - (other - 0.44) * 0.12);
    float dashes = texture(_Grain, stream / vec2(300.0, 150.0)).g;
    float glint = smoothstep(0.715, 0.76, dashes * 0.62 + other * 0.38);
    water = mix(water, vec3(0.96, 1.0, 1.0), max(foam * 0.85, glint * 0.6));

    vec4 verge = vec4(0.25, 0.55, 0.25, 1.0) * 0.45 * smoothstep(0.0, 0.16, inside);
    vec3 paint = mix(land, water, smoothstep(-0.006, 0.006, depth));
    return mix(verge, vec4(paint, 1.0), smoothstep(0.15, 0.175, inside - blades * 0.16));
}
