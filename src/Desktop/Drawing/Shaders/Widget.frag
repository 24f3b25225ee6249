in vec4 paint;
in vec2 at;
in float edge;
uniform sampler2D source;
// How fast the distances of letters change along their page.
uniform float reach;
out vec4 pixel;

void main() {
    pixel = texture(source, at);
    if (edge > 0.0) {
        float soft = 0.6 * reach * max(length(dFdx(at)), length(dFdy(at)));
        pixel = vec4(smoothstep(edge - soft, edge + soft, pixel.r));
    }
    pixel *= paint;
}
