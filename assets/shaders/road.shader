// A road, from trodden grass to bare earth. `uv.x` is 0 at its verges and 1 in its middle.
// Its cobbles alone. They lie on the earth of all roads, so that none is cut where two meet.
keyword STONES
property texture _Grain white repeat
property color _Light #e9cb8e
property color _Dark #d3aa6c
// `uv.x` from which on the grass is gone, and from which on it is paved.
property float _Bare 0.4
property float _Paved 0.4
property float _Opacity 1
// How far the grass beside it has paled.
property float _Worn 0
// While a stage comes or goes.
property float _Transition 1
// The width of a stone, and how many of the places for one have one.
property float _StoneSize 40
property float _StoneShare 1

fragment
vec2 chance(vec2 cell) {
    vec3 p = fract(cell.xyx * vec3(0.137, 0.291, 0.173));
    p += dot(p, p.yzx + 19.19);
    return fract((p.xx + p.yz) * p.zy);
}

// The stone of this place, with the shade around it. `rise` is how `uv.x` grows with the ground's coordinates.
vec4 pave(vec2 ground, vec2 rise) {
    vec2 place = ground / _StoneSize, own, toMiddle;
    float nearest = 9.0, next = 9.0;
    for (int i = 0; i < 9; ++i) {
        vec2 cell = floor(place) + vec2(i % 3 - 1, i / 3 - 1), luck = chance(cell);
        vec2 to = cell + 0.18 + luck * 0.64 - place;
        float far = length(to);
        next = min(next, max(far, nearest));
        if (far < nearest) nearest = far, own = luck, toMiddle = to;
    }
    if (fract(own.x * 31.0) > _StoneShare || uv.x + dot(rise, toMiddle) * _StoneSize < _Paved) return vec4(0.0);

    // Where two limits meet the corner is rounded.
    float toNext = (next - nearest) * 0.7, toRound = 0.42 + 0.24 * _StoneShare - nearest;
    float depth = -log(exp(-14.0 * toNext) + exp(-14.0 * toRound)) / 14.0;
    vec3 stone = mix(vec3(0.97, 0.86, 0.66), vec3(0.87, 0.81, 0.73), own.x) * (0.92 + 0.13 * own.y);
    float sun = dot(toMiddle / (nearest + 0.01), vec2(0.45, -0.9));
    stone += (1.0 - smoothstep(0.05, 0.24, depth)) * (sun * vec3(0.13, 0.13, 0.1) - 0.03);
    float shade = 0.2 * smoothstep(-0.1, 0.02, depth), cover = smoothstep(0.03, 0.075, depth);
    return vec4(stone * cover, 1.0 - (1.0 - cover) * (1.0 - shade));
}

vec4 fragment() {
    vec2 ground = world * vec2(1.0, 2.0);
    float wide = textureLod(_Grain, ground / 1270.0, 0.0).g, fine = texture(_Grain, ground / 230.0).r;
    float blades = texture(_Grain, world / 400.0).b - 0.5;
    float inside = uv.x + ((wide - 0.5) * 0.55 + (fine - 0.5) * 0.2 - blades * 0.4) * min(uv.x * 5.0, 1.0);
    float bare = smoothstep(_Bare - 0.04, _Bare + 0.04, inside) * _Opacity;
#ifdef STONES
    vec2 rise = vec2(dFdx(uv.x) / dFdx(ground.x), dFdy(uv.x) / dFdy(ground.y));
    return pave(ground, rise) * bare * _Transition;
#endif

    vec3 earth = mix(_Dark.rgb, _Light.rgb, smoothstep(0.25, 0.95, inside * 0.25 + wide * 0.5 + fine * 0.35));
    earth *= 0.97 + 0.03 * smoothstep(_Bare, _Bare + 0.18, inside); // faint: roads cross each other
    vec4 worn = vec4(0.76, 0.8, 0.38, 1.0) * _Worn * smoothstep(0.0, 0.6, inside);
    return mix(worn, vec4(earth, 1.0), bare) * _Transition;
}
