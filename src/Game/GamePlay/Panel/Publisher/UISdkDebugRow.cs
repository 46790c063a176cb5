using Engine.UI;
using Engine.UI.Controls;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Debugger;

namespace GamePlay.Panel;

/// <summary>One widget of a developers' page: a label, perhaps a value or a field, and a button for what can be done with it.</summary>
public sealed class UISdkDebugRow : UIItemBase
{
    Text txtLabel = null!, txtValue = null!, txtAction = null!;
    [Child] InputField input = null!;
    MButton btnAction = null!;
    Widget widget = null!;
    Action onPressed = null!;

    public override void Awake()
    {
        (txtLabel, txtValue) = (MComponent.GetComp<Text>("txtLabel")!, MComponent.GetComp<Text>("txtValue")!);
        btnAction = MComponent.GetComp<MButton>("btnAction", Press)!;
        txtAction = btnAction.Owner.Find("root/txtDes")!.Get<Text>()!;
    }

    /// <param name="onPressed">Called after the button has done its work.</param>
    public void Show(Widget widget, Action onPressed)
    {
        (this.widget, this.onPressed) = (widget, onPressed);
        ItemObj!.Name = widget.Label;
        input.Text = (widget as TextInput)?.Text ?? "";
    }

    public override void Refresh()
    {
        SetActive(widget.Section?.IsOpen ?? true);
        txtLabel.Content = widget.Label;
        txtValue.Content = (widget as ValueRow)?.Value ?? "";
        input.Owner.SetActive(widget is TextInput);
        string action = widget switch
        {
            ValueRow { CanCopy: true } => "Copy",
            PressButton or TextInput => "Go",
            Switch choice => choice.Value ? "On" : "Off",
            Foldout section => section.IsOpen ? "Hide" : "Show",
            _ => "",
        };
        btnAction.Owner.SetActive(action != "");
        txtAction.Content = action;
    }

    void Press()
    {
        switch (widget)
        {
            case ValueRow row: row.Value.CopyToClipboard(); break;
            case PressButton button: button.OnClick(); return;
            case TextInput field: field.Callback(input.Text); break;
            case Switch choice: choice.Turn(); break;
            case Foldout section: section.IsOpen = !section.IsOpen; break;
        }
        onPressed();
    }
}
