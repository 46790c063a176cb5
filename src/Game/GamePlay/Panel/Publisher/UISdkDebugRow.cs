using Engine.Drawing;
using Engine.UI;
using Engine.UI.Controls;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Debugger;

namespace GamePlay.Panel;

/// <summary>One widget of a developers' page: a label, perhaps a value or a field, and a button for what can be done with it.</summary>
public sealed class UISdkDebugRow : UIItemBase
{
    [Child] Text txtLabel = null!, txtValue = null!;
    [Child] Image imgPicture = null!;
    [Child] InputField input = null!;
    [Child] MButton btnAction = null!;
    Text txtAction = null!;
    Widget widget = null!;
    Action onPressed = null!;

    public override void Awake()
    {
        BindClick(btnAction, Press);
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
        (txtValue.Content, imgPicture.Sprite) = ReadValue();
        imgPicture.Owner.SetActive(imgPicture.Sprite != null);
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

    /// <summary>A value that can't be told now says why. It mustn't cost the rows below it.</summary>
    (string Text, Sprite? Picture) ReadValue()
    {
        try
        {
            return widget switch
            {
                ValueRow row => (row.Value, row.GetPicture?.Invoke()),
                PressButton button => (button.Answer, null),
                _ => ("", null),
            };
        }
        catch (Exception exception) { return (exception.Message, null); }
    }

    void Press()
    {
        switch (widget)
        {
            case ValueRow: ReadValue().Text.CopyToClipboard(); break;
            case PressButton button: button.OnClick(); return;
            case TextInput field: field.Callback(input.Text); break;
            case Switch choice: choice.Turn(); break;
            case Foldout section: section.IsOpen = !section.IsOpen; break;
        }
        onPressed();
    }
}
