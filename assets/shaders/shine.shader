// A streak of light that crosses a picture every few seconds, counted from `_StartTime`. Only the streak is drawn.
blend add
per piece
property float _StartTime 0
property float _Period 4.5
property float _Reach 330

fragment
vec4 fragment() {
    vec2 place = (_WorldToObject * vec4(world, 0.0, 1.0)).xy;
    float way = mod(_Time - _StartTime - 0.45, _Period) / 0.8;
    float beside = place.x - place.y * 0.5 - (way * 2.0 - 1.0) * _Reach;
    float light = 0.4 * (1.0 - smoothstep(14.0, 40.0, abs(beside))) + 0.25 * (1.0 - smoothstep(4.0, 12.0, abs(beside + 62.0)));
    return vec4(1.0, 0.97, 0.8, 0.0) * light * texture(_MainTex, uv).a * color.a;
}
