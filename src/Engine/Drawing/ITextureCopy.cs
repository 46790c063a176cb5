namespace Engine.Drawing;

/// <summary>What a graphics card holds of a texture.</summary>
interface ITextureCopy : IDisposable
{
    byte[] Read();
}
