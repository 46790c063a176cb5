namespace Engine.Desktop;

/// <summary>How the player has left the window, so that the next start finds it as he likes it.</summary>
/// <param name="Width">The window's width when it fills nothing; 0 before the player has had one.</param>
/// <param name="Height">The window's height when it fills nothing; 0 before the player has had one.</param>
/// <param name="IsMaximised">The window takes all the room that the desktop has for windows, or would without the full display.</param>
/// <param name="IsFullScreen">The window fills the display.</param>
readonly record struct WindowShape(int Width, int Height, bool IsMaximised, bool IsFullScreen)
{
    /// <summary>The part of the display's height that a new window takes.</summary>
    const float FirstHeight = 0.85f;

    const string WidthKey = "WindowWidth", HeightKey = "WindowHeight", MaximisedKey = "WindowMaximised", FullScreenKey = "WindowFullScreen";

    public static WindowShape Load() =>
        new(Preferences.GetInt(WidthKey), Preferences.GetInt(HeightKey), Preferences.GetInt(MaximisedKey) != 0, Preferences.GetInt(FullScreenKey) != 0);

    /// <summary>The shape of the window on this display: its last one, or one that suits the display where that doesn't fit or never was.</summary>
    /// <param name="ratio">The width of a new window by its height.</param>
    public WindowShape On(int displayWidth, int displayHeight, float ratio)
    {
        if (Width > 0 && Width <= displayWidth && Height > 0 && Height <= displayHeight) return this;
        float height = displayHeight * FirstHeight;
        return this with { Width = (int)(height * ratio), Height = (int)height };
    }

    public void Save()
    {
        Preferences.SetInt(WidthKey, Width);
        Preferences.SetInt(HeightKey, Height);
        Preferences.SetInt(MaximisedKey, IsMaximised ? 1 : 0);
        Preferences.SetInt(FullScreenKey, IsFullScreen ? 1 : 0);
    }
}
