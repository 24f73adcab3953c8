// The picture of the town in `_MainTex` by moonlight; where `_LightTex` is bright it keeps its warm colours.
property texture _LightTex black
property float _Transparency 0
// How much of the day is left.
property float _Daylight 0
property color _Moonlight #5468b8
property color _Lamplight #ffd890

fragment
vec4 fragment() {
    vec3 day = texture(_MainTex, screen).rgb;
    vec3 light = texture(_LightTex, screen).rgb;
    // Colours pale in the dark, and the corners sink deepest.
    vec3 pale = mix(day, vec3(dot(day, vec3(0.3, 0.59, 0.11))), 0.4);
    vec3 night = pale * _Moonlight.rgb * (1.0 - 0.7 * dot(screen - 0.5, screen - 0.5));
    vec3 lamp = light * _Lamplight.rgb;
    // What gives the light shows the light's own colour: a pane is blue only by day.
    vec3 lit = mix(night + (day * 0.8 + 0.2) * lamp, lamp * (0.5 + 0.8 * day.g), 0.85 * smoothstep(0.65, 0.95, light.r));
    return vec4(mix(lit, day, _Daylight), 1.0) * _Transparency;
}
