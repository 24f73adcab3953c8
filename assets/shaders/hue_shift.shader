// Turns the parts of a picture that are near one colour into another, light and shade kept.
keyword SHOW_DEBUG
property color _Color white
property color _Shift white
// How unlike `_Color` a part may be; a lead that all parts get; how sharply it ends.
property float _Range 0.5
property float _Offset 0
property float _Power 1
property float _BrightnessOffset 1

fragment
float lightness(vec3 paint) { return max(dot(paint, vec3(0.3, 0.59, 0.11)), 0.001); }

vec4 fragment() {
    vec4 picture = texture(_MainTex, uv, -0.5);
    vec3 paint = picture.rgb / max(picture.a, 0.001);
    float light = lightness(paint) / lightness(_Color.rgb);
    float unlike = distance(paint, _Color.rgb * light);
    float share = pow(clamp(1.0 - unlike / _Range + _Offset, 0.0, 1.0), _Power);
#ifdef SHOW_DEBUG
    return vec4(vec3(share), 1.0) * picture.a;
#endif
    vec3 shifted = clamp(_Shift.rgb * light * _BrightnessOffset, 0.0, 1.0);
    return vec4(mix(paint, shifted, share) * picture.a, picture.a) * color;
}
