// A meadow, a hill or a yard, painted in the world's coordinates. `uv.x` chooses: nothing at 0, the rim at
// one half, the ground itself at 1.
// The meadow fills the screen, so only materials with a slope, stripes or a rim pay for theirs.
keyword RELIEF
keyword STRIPES
keyword RIM
property texture _Grain white repeat
property color _Light #a3d053
property color _Dark #78b942
property color _Rim #00000000
property float _Blades 0.42
property float _Softness 0.9
property float _Relief 0
property float _Stripes 0
property float _Opacity 1
// While a stage comes or goes.
property float _Transition 1

fragment
vec4 fragment() {
    vec2 ground = world * vec2(1.0, 2.0);
    float wide = textureLod(_Grain, ground / 5300.0, 0.0).r, near = textureLod(_Grain, ground / 1270.0, 0.0).g;
    float blades = texture(_Grain, world / 400.0).b - 0.5;

    float mottle = wide * 0.6 + near * 0.4 + blades * 0.12;
    vec3 paint = mix(_Dark.rgb, _Light.rgb, smoothstep(0.34, 0.66, mottle));
#ifdef STRIPES
    paint *= 1.0 + _Stripes * clamp(sin((ground.x + ground.y) * 0.028 + near) * 3.0, -1.0, 1.0);
#endif

    // Edges fray along the blades.
    float inside = uv.x + ((near - 0.5) * 0.5 + blades * 0.45) * min(uv.x * 5.0, 1.0);
#ifdef RIM
    paint = mix(paint, _Rim.rgb, _Rim.a * (1.0 - smoothstep(0.55, 0.8, inside)));
#endif

#ifdef RELIEF
    // Slopes towards the sun are warm; those away from it, and those towards us, are cool.
    float sun = dot(uv1.xy / (length(uv1.xy) + 0.05), vec2(-0.45, 0.8)) * _Relief;
    sun *= (1.0 - smoothstep(0.62, 0.9, inside)) * (0.55 + 0.45 * smoothstep(0.2, 0.6, inside));
    paint += sun * (sun > 0.0 ? vec3(0.1, 0.07, 0.03) : vec3(0.24, 0.18, 0.03));
#endif

    paint += blades * _Blades * (0.4 + near * 1.2) * vec3(0.75, 0.62, 0.3);
    return vec4(paint, 1.0) * smoothstep(0.1, 0.1 + _Softness, inside) * _Opacity * _Transition;
}
