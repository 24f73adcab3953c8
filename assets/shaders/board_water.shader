// Water on the board: `_MainTex` brings its blue and its shore, and light plays on whatever lies away from that.

fragment
vec4 fragment() {
    vec4 water = texture(_MainTex, uv);
    float open = water.a * (1.0 - smoothstep(0.55, 0.7, water.g / max(water.a, 0.01))) * step(water.r, water.b);

    // A slow net of light, as on the ground of a shallow pond.
    vec2 at = world / 44.0;
    at += 0.5 * vec2(sin(at.y * 1.3 + _Time * 0.7), sin(at.x * 1.1 - _Time * 0.6));
    float net = sin(at.x + 0.8 * sin(at.y * 0.9 + _Time * 0.4)) + sin(at.y * 1.3 + 0.9 * sin(at.x * 0.7 - _Time * 0.3));
    water.rgb += vec3(0.05, 0.13, 0.08) * open * (1.0 - smoothstep(0.0, 0.3, abs(net)));
    water.rgb *= 1.0 - 0.1 * open * smoothstep(0.2, 1.8, net);

    // Crests, each with a place, a length and a time of its own.
    const vec2 Room = vec2(128.0, 50.0);
    vec2 tile = world / Room;
    tile.x += 0.5 * mod(floor(tile.y), 2.0);
    float chance = fract(sin(dot(floor(tile), vec2(12.9898, 78.233))) * 437.5453);
    vec2 from = (fract(tile) - 0.5 - vec2(0.3, 0.4) * (vec2(chance, fract(chance * 9.0)) - 0.5)) * Room;
    float way = from.x / (18.0 + 20.0 * fract(chance * 5.0));
    float crest = smoothstep(1.0, -1.0, abs(from.y + way * way * 6.0) - 3.2 * (1.0 - way * way)) * step(abs(way), 1.0);
    float shown = smoothstep(-0.3, 0.5, sin(_Time * 0.8 + chance * 40.0));
    return mix(water, vec4(0.92, 1.0, 1.0, 1.0), 0.8 * crest * shown * open) * color;
}
