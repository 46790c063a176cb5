/*
 * Builds one GLSL effect at construction and puts it on the device on request. PixelText assembles
 * the pixel shader for the given number of textures, EffectFile wraps it together with the vertex
 * shader, and Apply hands over the view matrix before the caller's draw calls. Both stages agree
 * only by names and order: attributes, varyings, samplers and the two matrix rows must match
 * across the strings and the effect's tables.
 */
using System.Numerics;
using System.Text;
using Microsoft.Xna.Framework.Graphics;
using XVector4 = Microsoft.Xna.Framework.Vector4;

namespace Engine.Desktop.Drawing;

/// <summary>
/// Draws textured quads with every look the engine knows. The look stands in each corner: the texture's place, the shader and
/// two numbers of the material, a byte each.
/// </summary>
/// <param name="device">Where it draws.</param>
/// <param name="textures">The number of textures that can be read at once.</param>
/// <param name="withMaterials">False leaves the materials out, for most of what a game shows.</param>
sealed class QuadShader(GraphicsDevice device, int textures, bool withMaterials) : IDisposable
{
    /// <summary>
    /// Colour attributes arrive as 0 to 1, so look.xy is multiplied by 255 to get back the texture
    /// and shader numbers, while look.zw stay fractions. The untransformed position is passed on
    /// too, as the noise is laid out by it.
    /// </summary>
    const string VertexText = """
        attribute vec2 position;
        attribute vec2 uv;
        attribute vec4 color;
        attribute vec4 look;
        uniform vec4 posFixup;
        uniform vec4 vs_uniforms_vec4[2];
        varying vec2 vPosition;
        varying vec2 vUV;
        varying vec4 vColor;
        varying vec4 vLook;

        void main()
        {
            vec3 place = vec3(position, 1.0);
            gl_Position = vec4(dot(place, vs_uniforms_vec4[0].xyz), dot(place, vs_uniforms_vec4[1].xyz) * posFixup.y, 0.0, 1.0);
            vPosition = position;
            vUV = uv;
            vColor = color;
            vLook = vec4(look.xy * 255.0, look.zw);
        }
        """;

    const string Varyings = """
        varying vec2 vPosition;
        varying vec2 vUV;
        varying vec4 vColor;
        varying vec4 vLook;

        """;

    const string Plain = "void main() { gl_FragColor = read() * vColor; }";

    /// <summary>
    /// Shader 0 means no material. Comparing against halves keeps the choice right when
    /// interpolation leaves a whole number slightly off.
    /// </summary>
    const string WithMaterials = """
        void main()
        {
            vec4 texel = read() * vColor;
            gl_FragColor = vLook.y < 0.5 ? texel : shaded(texel, vLook.y, vLook.zw);
        }
        """;

    /// <summary>
    /// Colours are premultiplied, so white is texel.a and results must stay scaled by alpha. Shader
    /// 1 greys by numbers.x; 2 whitens by numbers.y, or freezes once numbers.x is above 0,
    /// numbers.y then shifting the cracks; 3 burns; 4 fills the shape with the corner's colour. For
    /// burning, numbers.x is what remains: at 0, left is at most -0.02 and nothing shows; at 1 it
    /// is at least 0.1 and the texel is untouched.
    /// </summary>
    const string Materials = """
        float dice(vec2 cell)
        {
            vec3 p = fract(vec3(cell.xyx) * 0.1031);
            p += dot(p, p.yzx + 33.33);
            return fract((p.x + p.y) * p.z);
        }

        float noise(vec2 place)
        {
            vec2 cell = floor(place);
            vec2 f = smoothstep(0.0, 1.0, place - cell);
            return mix(mix(dice(cell), dice(cell + vec2(1.0, 0.0)), f.x), mix(dice(cell + vec2(0.0, 1.0)), dice(cell + 1.0), f.x), f.y);
        }

        vec4 shaded(vec4 texel, float shader, vec2 numbers)
        {
            float light = dot(texel.rgb, vec3(0.299, 0.587, 0.114));
            if (shader < 1.5)
            {
                // By lightness, as yellow, green and blue buttons are equally light; and with a breath of violet, like all that is grey here.
                float grey = 0.5 * (max(max(texel.r, texel.g), texel.b) + min(min(texel.r, texel.g), texel.b));
                vec3 violet = grey + 0.2 * min(grey, texel.a - grey) * vec3(-1.0, -1.0, 1.0);
                return vec4(mix(texel.rgb, violet, numbers.x), texel.a);
            }
            if (shader < 2.5)
            {
                if (numbers.x <= 0.0) return vec4(mix(texel.rgb, vec3(texel.a), numbers.y), texel.a);
                // Ice: the shapes stay readable, cracks run through.
                float crack = abs(noise(vPosition * 3.0 + numbers.y * 37.0) - 0.5);
                vec3 ice = mix(vec3(0.22, 0.5, 0.85), vec3(0.9, 0.98, 1.0), light / max(texel.a, 0.01)) + 0.5 * (1.0 - smoothstep(0.0, 0.04, crack));
                return vec4(mix(texel.rgb, min(ice, 1.0) * texel.a, numbers.x * 0.8), texel.a);
            }
            if (shader > 3.5) return vec4(vColor.rgb * texel.a / max(vColor.a, 0.001), texel.a);
            // Burns away from many points; the rim glows.
            // Noise hardly reaches 0 and 1: stretched, the last bits go at the end.
            float grain = noise(vPosition * 2.6) * 0.8 + noise(vPosition * 7.0) * 0.2;
            float left = numbers.x * 1.12 - 0.02 - clamp(grain * 1.4 - 0.2, 0.0, 1.0);
            vec3 rim = mix(vec3(1.0, 0.31, 0.6), vec3(1.0, 0.85, 0.5), smoothstep(0.0, 0.1, left));
            return mix(texel, vec4(rim, 1.0) * texel.a, 1.0 - smoothstep(0.0, 0.1, left)) * smoothstep(-0.02, 0.0, left);
        }

        """;

    /// <summary>
    /// The order of the row names fixes the parameter indices that Apply uses.
    /// </summary>
    readonly Effect effect = new(device, EffectFile.Write(VertexText, PixelText(textures, withMaterials), textures, ["RowX", "RowY"],
    [
        ("position", VertexElementUsage.Position, 0),
        ("uv", VertexElementUsage.TextureCoordinate, 0),
        ("color", VertexElementUsage.Color, 0),
        ("look", VertexElementUsage.Color, 1),
    ]));

    /// <summary>Makes the device draw with this shader from now on.</summary>
    public void Apply(in Matrix3x2 toView)
    {
        // A column of the matrix becomes one row for the shader's dot product with (x, y, 1): with
        // M11 = 2, M21 = 0 and M31 = 5, x = 3 lands at 11.
        effect.Parameters[0].SetValue(new XVector4(toView.M11, toView.M21, toView.M31, 0));
        effect.Parameters[1].SetValue(new XVector4(toView.M12, toView.M22, toView.M32, 0));
        // Comes after both values, since this sends them to the card.
        effect.CurrentTechnique.Passes[0].Apply();
    }

    public void Dispose() => effect.Dispose();

    static string PixelText(int textures, bool withMaterials)
    {
        // GLSL needs declarations before their use, so varyings come first and main last.
        StringBuilder text = new(withMaterials ? Varyings + Materials : Varyings);
        for (int i = 0; i < textures; i++) text.Append($"uniform sampler2D ps_s{i};\n");
        // A quad has one texture, so neighbouring pixels take the same way.
        text.Append("vec4 read()\n{\n");
        // With three textures, below 0.5 reads ps_s0, below 1.5 ps_s1, and the rest falls through
        // to ps_s2.
        for (int i = 0; i < textures - 1; i++) text.Append($"    if (vLook.x < {i}.5) return texture2D(ps_s{i}, vUV);\n");
        text.Append($"    return texture2D(ps_s{textures - 1}, vUV);\n}}\n");
        return text.Append(withMaterials ? WithMaterials : Plain).ToString();
    }
}
