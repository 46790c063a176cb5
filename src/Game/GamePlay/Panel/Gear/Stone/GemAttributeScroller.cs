using ConfigData;
using Engine.Animation;
using Engine.Templates;
using Engine.Tweens;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>
/// A reel of lines that tell what stones do. It rolls past many, slows down, and stops with the one that was drawn in the middle.
/// Its lines are made once: rolling only changes what they say.
/// </summary>
public sealed class GemAttributeScroller : Component
{
    /// <summary>Lines above and below those in sight, together.</summary>
    const int Spare = 4;

    /// <summary>Holds the lines, with its middle on the middle line.</summary>
    public UIRect scrollContent = null!;
    public Text attributeTextTemplate = null!;
    public float itemHeight = 50;
    public int visibleItemCount = 3;

    /// <summary>Seconds at full speed.</summary>
    public float scrollTime = 2;

    /// <summary>Lines that pass at full speed.</summary>
    public int scrollCount = 10;

    /// <summary>Seconds in which the lines slow down.</summary>
    public float slowDownTime = 1;

    /// <summary>Lines that pass meanwhile.</summary>
    public int slowCount = 3;

    readonly List<Text> scrollItems = [];
    Stone.Data[] currentAttributeList = [];

    int LineCount => visibleItemCount + Spare;

    /// <param name="attributes">What passes by.</param>
    /// <param name="target">Where it stops.</param>
    /// <param name="onComplete">Called when it has stopped; never, when the reel is gone before.</param>
    public void StartScrolling(List<Stone.Data> attributes, Stone.Data target, Action onComplete)
    {
        int last = scrollCount + slowCount, start = Dice.Looks.Int(0, attributes.Count);
        currentAttributeList = [.. Enumerable.Range(0, last + 2).Select(line => line == last ? target : attributes[(start + line) % attributes.Count])];
        Tween.Kill(this);
        Tween.Sequence(this)
            .Then(Tween.Value(this, 0, itemHeight * scrollCount, scrollTime, Show).Ease(Ease.Linear))
            .Then(Tween.Value(this, itemHeight * scrollCount, itemHeight * last, slowDownTime, Show).Ease(Ease.OutBack))
            .OnComplete(onComplete);
    }

    protected override void OnCreated()
    {
        scrollContent.Height = itemHeight * LineCount;
        for (int i = 0; i < LineCount; i++)
        {
            SceneObject line = Copier.Copy(attributeTextTemplate.Owner, scrollContent.Owner);
            line.Rect!.AnchoredPosition = new(0, -i * itemHeight);
            line.SetActive(true);
            scrollItems.Add(line.Get<Text>()!);
        }
        attributeTextTemplate.Owner.SetActive(false);
    }

    /// <summary>Moves the lines by less than one; the rest of the way is in what they say.</summary>
    void Show(float offset)
    {
        int passed = (int)MathF.Floor(offset / itemHeight), count = currentAttributeList.Length;
        scrollContent.AnchoredPosition = new(0, offset - passed * itemHeight);
        for (int i = 0; i < LineCount; i++) UIStoneDetail.Describe(currentAttributeList[(passed + i - LineCount / 2 + count) % count], scrollItems[i]);
    }
}
