using Engine.Templates;
using Engine.UI.Events;

namespace Engine.UI.Controls;

/// <summary>Is on or off; a click changes it.</summary>
public class Toggle : Control, IPointerClick
{
    bool isOn;

    [Field]
    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value) return;
            isOn = value;
            Show();
            Changed?.Invoke(value);
        }
    }

    /// <summary>What shows only while the toggle is on.</summary>
    [Field] public SceneObject? OnMark { get; set; }

    /// <summary>What shows only while it is off.</summary>
    [Field] public SceneObject? OffMark { get; set; }

    /// <summary>Called when it goes on or off, by the player or by code.</summary>
    public Action<bool>? Changed { get; set; }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (Interactable) IsOn = !IsOn;
    }

    protected override void OnCreated() => HitArea.Ensure(Owner);

    protected override void OnLoaded() => Show();

    void Show()
    {
        OnMark?.SetActive(isOn);
        OffMark?.SetActive(!isOn);
    }
}
