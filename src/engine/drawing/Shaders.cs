namespace Vell.Engine;

/// <summary>The shaders for materials. Most of them start from the sprite's own colour and alpha.</summary>
public static class Shaders
{
    /// <summary>Declares <c>c</c>, the sprite's own colour at this pixel, premultiplied with its alpha.</summary>
    const string Texel = "vec4 c = texture2D(ps_s0, vTexCoord0.xy) * vFrontColor;\n";

    /// <summary>A tint: Tint multiplies the colours, and Add is added to them as light. The alpha of Add is its strength.</summary>
    public static readonly Shader Tint = new("Tint", $$"""
        void main() {
            {{Texel}}
            c *= vec4(Tint.rgb * Tint.a, Tint.a);
            gl_FragColor = vec4(c.rgb + Add.rgb * Add.a * c.a, c.a);
        }
        """, "Tint", "Add")
    { Defaults = [Vector4.One] };

    /// <summary>An effect that removes the colours. With an Amount of 1 none are left.</summary>
    public static readonly Shader Greyscale = new("Greyscale", $$"""
        void main() {
            {{Texel}}
            gl_FragColor = vec4(mix(c.rgb, vec3(dot(c.rgb, vec3(0.299, 0.587, 0.114))), Amount.x), c.a);
        }
        """, "Amount")
    { Defaults = [Vector4.One] };

    /// <summary>
    /// An effect that dissolves the sprite in patches: with an Amount of 0 it is whole, with 1 it is gone. Scale is the number of patches
    /// across the texture in both directions. Edge is the colour of the burning rim, and Rim its width.
    /// </summary>
    // spot() is a random number for each cell of a grid, and patches() blends neighbouring cells. The pixel is gone once "left" is below 0.
    public static readonly Shader Dissolve = new("Dissolve", $$"""
        float spot(vec2 p) { return fract(sin(dot(mod(p, 289.0), vec2(12.9898, 78.233))) * 43758.5453); }
        float patches(vec2 p) {
            vec2 i = floor(p); vec2 f = fract(p); f = f * f * (3.0 - 2.0 * f);
            return mix(mix(spot(i), spot(i + vec2(1, 0)), f.x), mix(spot(i + vec2(0, 1)), spot(i + vec2(1, 1)), f.x), f.y);
        }
        void main() {
            {{Texel}}
            vec2 p = vTexCoord0.xy * Scale.xy;
            float left = (patches(p) * 0.65 + patches(p * 2.7) * 0.35) * (1.0 - Rim.x) + Rim.x - Amount.x * (1.0 + Rim.x);
            float rim = clamp(1.0 - left / max(Rim.x, 0.001), 0.0, 1.0) * Edge.a * step(0.001, Amount.x);
            gl_FragColor = vec4(mix(c.rgb, Edge.rgb * c.a, rim), c.a) * step(0.0, left);
        }
        """, "Amount", "Scale", "Edge", "Rim")
    { Defaults = [default, new(16, 16, 0, 0), new(1, .8f, .3f, 1), new(.12f, 0, 0, 0)] };

    /// <summary>
    /// A glow on top of what is behind the sprite. A Strength above 1 is brighter than the texture. A Solid of 1 covers the background, 0
    /// only adds to it.
    /// </summary>
    public static readonly Shader Glow = new("Glow", $$"""
        void main() {
            {{Texel}}
            gl_FragColor = vec4(c.rgb * Color.rgb * Color.a * Strength.x, c.a * Solid.x);
        }
        """, "Color", "Strength", "Solid")
    { Defaults = [Vector4.One, Vector4.One] };

    /// <summary>
    /// Plain colour everywhere except where the texture is, like a curtain with a hole. Area is the part of the texture that is used (left,
    /// top, right, bottom); beyond it there is only colour.
    /// </summary>
    public static readonly Shader InvertedMask = new("InvertedMask", """
        void main() {
            vec2 inside = step(Area.xy, vTexCoord0.xy) * step(vTexCoord0.xy, Area.zw);
            float hole = texture2D(ps_s0, clamp(vTexCoord0.xy, Area.xy, Area.zw)).a * inside.x * inside.y;
            gl_FragColor = vFrontColor * (1.0 - hole);
        }
        """, "Area")
    { Defaults = [new(0, 0, 1, 1)] };

    /// <summary>
    /// A flash that fills the sprite's shape with Color, which is white by default. With an Amount of 1 only the silhouette is left.
    /// </summary>
    public static readonly Shader Flash = new("Flash", $$"""
        void main() {
            {{Texel}}
            gl_FragColor = vec4(mix(c.rgb, Color.rgb * c.a, Amount.x), c.a);
        }
        """, "Amount", "Color")
    { Defaults = [default, Vector4.One] };

    /// <summary>A shader for render textures. If RT_IGNORE_ALPHA is 1, what their camera drew is opaque, whatever its alpha.</summary>
    public static readonly Shader RenderedPicture = new("RenderedPicture", """
        void main() {
            vec4 c = texture2D(ps_s0, vTexCoord0.xy);
            gl_FragColor = vec4(c.rgb, max(c.a, RT_IGNORE_ALPHA.x)) * vFrontColor;
        }
        """, "RT_IGNORE_ALPHA");
}
