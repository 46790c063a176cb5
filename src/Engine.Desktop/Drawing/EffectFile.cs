using System.Text;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Desktop.Drawing;

/// <summary>
/// Wraps GLSL into the file format of MonoGame's effects: its own compiler needs tools that most systems lack, but under
/// OpenGL such a file holds nothing but this text and the names in it.
/// </summary>
static class EffectFile
{
    const int Signature = 'M' | 'G' << 8 | 'F' << 16 | 'X' << 24;
    const byte Version = 10, OpenGL = 0, SingleFloat = 3, VectorClass = 1, Sampler2D = 0;

    /// <param name="vertexShader">Takes the attributes and the array "vs_uniforms_vec4".</param>
    /// <param name="pixelShader">Reads the samplers "ps_s0" and so on.</param>
    /// <param name="samplers">How many samplers there are.</param>
    /// <param name="uniforms">The names of the vertex shader's numbers, four each, in their order.</param>
    /// <param name="attributes">The names of the corners' parts, with their kind and number.</param>
    public static byte[] Write(string vertexShader, string pixelShader, int samplers, string[] uniforms, (string Name, VertexElementUsage Usage, byte Index)[] attributes)
    {
        using MemoryStream stream = new();
        using BinaryWriter writer = new(stream);
        writer.Write(Signature);
        writer.Write(Version);
        writer.Write(OpenGL);
        writer.Write((vertexShader + pixelShader).GetHashCode());

        // One block of numbers, for the vertex shader.
        writer.Write(1);
        writer.Write("vs_uniforms_vec4");
        writer.Write((short)(16 * uniforms.Length));
        writer.Write(uniforms.Length);
        for (int i = 0; i < uniforms.Length; i++)
        {
            writer.Write(i);
            writer.Write((ushort)(16 * i));
        }

        writer.Write(2);
        WriteShader(writer, true, vertexShader, 0, [0], attributes);
        WriteShader(writer, false, pixelShader, samplers, [], []);

        writer.Write(uniforms.Length);
        // Each number by its name: a row of four, all 0 at first, without notes or parts of its own.
        foreach (string uniform in uniforms)
        {
            writer.Write(VectorClass);
            writer.Write(SingleFloat);
            writer.Write(uniform);
            writer.Write("");
            writer.Write(0);
            writer.Write((byte)1);
            writer.Write((byte)4);
            writer.Write(0);
            writer.Write(0);
            for (int i = 0; i < 4; i++) writer.Write(0f);
        }

        // One technique with one pass: vertex shader 0, pixel shader 1, no render states.
        writer.Write(1);
        writer.Write("");
        writer.Write(0);
        writer.Write(1);
        writer.Write("");
        writer.Write(0);
        writer.Write(0);
        writer.Write(1);
        writer.Write(new byte[3]);
        writer.Write(Signature);
        return stream.ToArray();
    }

    static void WriteShader(BinaryWriter writer, bool isVertexShader, string text, int samplers, byte[] buffers, (string Name, VertexElementUsage Usage, byte Index)[] attributes)
    {
        byte[] bytes = Encoding.ASCII.GetBytes(text);
        writer.Write(isVertexShader);
        writer.Write(bytes.Length);
        writer.Write(bytes);
        writer.Write((byte)samplers);
        for (byte i = 0; i < samplers; i++)
        {
            writer.Write(Sampler2D);
            writer.Write(i);
            writer.Write(i);
            writer.Write(false);
            writer.Write("ps_s" + i);
            writer.Write((byte)0);
        }
        writer.Write((byte)buffers.Length);
        writer.Write(buffers);
        writer.Write((byte)attributes.Length);
        foreach ((string name, VertexElementUsage usage, byte index) in attributes)
        {
            writer.Write(name);
            writer.Write((byte)usage);
            writer.Write(index);
            writer.Write((short)0);
        }
    }
}
