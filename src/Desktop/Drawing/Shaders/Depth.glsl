// Where in the world the points of the picture lie, seen from the eye.
uniform sampler2D depths;
// 1 / the distance of the nearest and of the farthest point that can be seen.
uniform vec2 span;
uniform vec3 right, up, ahead;

vec3 wayAt(vec2 at) { return ahead + right * (at.x * 2.0 - 1.0) + up * (at.y * 2.0 - 1.0); }
float farAt(vec2 at) { return 1.0 / mix(span.x, span.y, texture(depths, at).r); }
vec3 placeAt(vec2 at) {
    // A depth belongs to the middle of its point: on a slanting face, anywhere else would be beside it.
    vec2 size = vec2(textureSize(depths, 0));
    at = (floor(at * size) + 0.5) / size;
    return wayAt(at) * farAt(at);
}
