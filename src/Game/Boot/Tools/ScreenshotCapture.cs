using System.Collections;
using Engine.Drawing;

namespace Boot.Tools;

/// <summary>For developers: one very large picture of what a camera sees. Wire a button to <see cref="CaptureScreenshot"/>.</summary>
public sealed class ScreenshotCapture : Component
{
    /// <summary>The camera on this object, unless set.</summary>
    public Camera? captureCamera;
    public int textureWidth = 8000;
    public int textureHeight = 8000;
    public string saveFolder = "Screenshots";

    Texture? renderTexture;

    public void CaptureScreenshot()
    {
        if (Initialize()) StartRoutine(Capture());
        else DLog.Log("初始化失败...");
    }

    /// <summary>Lets the camera draw into a texture from now on; false when there is no camera.</summary>
    public bool Initialize()
    {
        captureCamera ??= Get<Camera>();
        if (captureCamera == null)
        {
            DLog.LogError("❌ 未找到相机！请分配 captureCamera");
            return false;
        }
        captureCamera.Target = renderTexture = new(textureWidth, textureHeight);
        DLog.Log($"✅ 初始化完成：{textureWidth}x{textureHeight}");
        return true;
    }

    public void Cleanup()
    {
        if (captureCamera.Exists()) captureCamera.Target = null;
        renderTexture?.Release();
        renderTexture = null;
    }

    protected override void OnDisabled() => Cleanup();

    IEnumerator Capture()
    {
        // The camera draws at the end of this frame.
        yield return null;
        DLog.Log("📷 正在编码PNG...（大尺寸可能需要几秒）");
        string file = Path.Combine(App.DataFolder, saveFolder, $"Screenshot_{textureWidth}x{textureHeight}_{App.Now:yyyyMMdd_HHmmss}.png");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        Pixels.SavePng(file, textureWidth, textureHeight, renderTexture!.ReadPixels());
        DLog.Log("✅ 截图已保存：" + file);
        DLog.Log($"📊 文件大小：{new FileInfo(file).Length / 1024 / 1024f:F2} MB");
        Cleanup();
    }
}
