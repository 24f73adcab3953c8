// A shadow on the ground: it darkens whatever it falls on, and keeps its hue.
blend multiply
property color _Tint #6c5a58
// While a piece of the town comes or goes, as in "level_up_blend".
property float _Transition 1

fragment
vec4 fragment() {
    float shade = texture(_MainTex, uv, -0.5).a * color.a * _Transition * (2.0 - _Transition);
    return vec4(_Tint.rgb * shade, shade);
}
