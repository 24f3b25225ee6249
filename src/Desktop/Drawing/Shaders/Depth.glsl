// Where in the world the points of the picture lie, seen from the eye.
uniform sampler2D depths;
// 1 / the distance of the nearest and of the farthest point that can be seen.
uniform vec2 span;
uniform vec3 right, up, ahead;

vec3 wayAt(vec2 at) { return ahead + right * (at.x * 2.0 - 1.0) + up * (at.y * 2.0 - 1.0); }
float farAt(vec2 at) { return 1.0 / mix(span.x, span.y, texture(depths, at).r); }
vec3 placeAt(vec2 at) { return wayAt(at) * farAt(at); }
