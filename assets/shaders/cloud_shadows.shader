// The shadows of clouds drift over all that lies below.
property texture _Grain white repeat
property color _Shade #1c4a62
property float _Opacity 0.13
property vector _Wind [26,-12,0,0]

fragment
vec4 fragment() {
    float cloud = textureLod(_Grain, (world * vec2(1.0, 1.8) - _Wind.xy * _Time) / 9000.0, 0.0).g;
    return _Shade * _Opacity * smoothstep(0.57, 0.68, cloud);
}
