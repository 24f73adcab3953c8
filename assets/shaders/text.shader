// Letters of any size, with an outline and a shadow below them. Lengths are in ems, uv in pixels.
property color _OutlineColor #000000
property float _OutlineWidth 0
property color _ShadowColor #00000000
property vector _ShadowOffset [0,-0.06]
property float _ShadowSoftness 0
property float _Weight 0
// Letters left of this x in the world have crumbled away, behind a glowing edge.
keyword DISSOLVE_ON
property float _DisappearMaskPosition -100000

fragment
const float Range = 0.375;       // ems from the lowest to the highest distance
const float PixelsPerEm = 64.0;  // in the texture

// How much of a pixel lies within `grown` ems around the letter.
float cover(vec2 at, float grown, float softness) {
    vec2 step = fwidth(uv);
    float pixel = max(step.x, step.y) / PixelsPerEm;
    float inside = (texture(_MainTex, at * _MainTexSize.zw).r - 0.502) * Range + _Weight + grown;
    return clamp(inside / (pixel + softness) + 0.5, 0.0, 1.0);
}

// uv1.x is the layer: 0 the letter, 1 its outline, 2 its shadow.
vec4 letter() {
    if (uv1.x == 0.0) return color * cover(uv, 0.0, 0.0);
    if (uv1.x == 1.0) return _OutlineColor * (cover(uv, _OutlineWidth, 0.0) * color.a);
    vec2 shift = _ShadowOffset.xy * PixelsPerEm;
    return _ShadowColor * (cover(uv - shift, _OutlineWidth, _ShadowSoftness) * color.a);
}

vec4 fragment() {
    vec4 ink = letter();
#ifdef DISSOLVE_ON
    float grain = fract(sin(dot(floor(world / 7.0), vec2(12.9898, 78.233))) * 43758.5453);
    float ahead = world.x - _DisappearMaskPosition + 14.0 * sin(world.y * 0.06) + 70.0 * grain - 20.0;
    ink.rgb = mix(vec3(1.0, 0.98, 0.8) * ink.a, ink.rgb, smoothstep(10.0, 70.0, ahead));
    ink *= step(0.0, ahead);
#endif
    return ink;
}
