// A piece of the town pops up from its foot, or swells for a moment and shrinks into it.
per piece
keyword APPEARS
property float _Transition 0
property float _StartTransition 0
property float _TransitionLength 1
property float _HalfTextureHeight 0
property float _Shine 0.3
property vector _Foot [0,0,0,0]

vertex
float overshoot(float t) { return 1.0 + (t - 1.0) * (t - 1.0) * (2.3 * (t - 1.0) + 1.3); }

void vertex(inout vec2 position) {
    float t = clamp((_Transition - _StartTransition) / _TransitionLength, 0.0, 1.0);
#ifndef APPEARS
    t = 1.0 - t;
#endif
    // It grows tall first and wide after, with a hop that large pieces hardly make.
    vec2 size = vec2(overshoot(t * (0.6 + 0.4 * t)), overshoot(t));
    float hop = min(_HalfTextureHeight * 0.3, 14.0) * sin(t * 3.14159);
    vec2 foot = _ObjectToWorld[3].xy + _Foot.xy;
    position = foot + (position - foot) * size + vec2(0.0, hop);
    uv1.x = t;
}

fragment
vec4 fragment() {
    vec4 picture = texture(_MainTex, uv, -0.5) * color;
    picture.rgb = mix(picture.rgb, vec3(1.0, 0.97, 0.86) * picture.a, _Shine * (1.0 - uv1.x));
    return picture * smoothstep(0.0, 0.15, uv1.x);
}
