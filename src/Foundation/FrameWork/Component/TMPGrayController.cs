using Engine.UI;

namespace FrameWork;

/// <summary>Turns a text grey and back for <see cref="UIGray"/>. It takes the text's colour once, a frame after it first shows.</summary>
public sealed class TMPGrayController : Component
{
    const float RED_WEIGHT = 0.299f;
    const float GREEN_WEIGHT = 0.587f;
    const float BLUE_WEIGHT = 0.114f;

    public Text? tmpText;

    Color originalColor, grayColor;
    bool gray;
    bool init;

    public void SetGray() => Turn(true);
    public void RestoreColor() => Turn(false);

    protected override void OnEnabled()
    {
        if (!init) StartRoutine(TakeColor());
    }

    System.Collections.IEnumerator TakeColor()
    {
        yield return null;
        tmpText ??= Get<Text>();
        if (tmpText == null) yield break;
        originalColor = tmpText.Color;
        float luminance = RED_WEIGHT * originalColor.R + GREEN_WEIGHT * originalColor.G + BLUE_WEIGHT * originalColor.B;
        grayColor = new(luminance, luminance, luminance, originalColor.A);
        init = true;
        Turn(gray);
    }

    void Turn(bool on)
    {
        gray = on;
        if (init) tmpText!.Color = on ? grayColor : originalColor;
    }
}
