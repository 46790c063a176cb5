using Engine.Templates;
using Engine.UI;
using Engine.UI.Controls;

namespace Boot.Patch;

/// <summary>The first thing that the player sees: how far the start has come, and what went wrong.</summary>
public sealed class PatchWindow : Component
{
    sealed record MessageBox(SceneObject Box, Text Content, Button Ok);

    readonly List<MessageBox> boxes = [];
    SceneObject boxTemplate = null!;
    Slider slider = null!;
    Text tips = null!, progress = null!;

    protected override void OnCreated()
    {
        slider = Part<Slider>("Canvas/Panel/Slider");
        slider.Value = 0;
        tips = Part<Text>("Canvas/Panel/tips");
        progress = Part<Text>("Canvas/Panel/progress");
        boxTemplate = Owner.Find("Canvas/MessageBox")!;
        boxTemplate.SetActive(false);
        PatchEvents.Sent += OnEvent;
    }

    protected override void OnDestroyed() => PatchEvents.Sent -= OnEvent;

    void OnEvent(object message)
    {
        switch (message)
        {
            case PatchEventDefine.InitializeFailed failure:
                ShowMessageBox("Failed to initialize package !\n" + failure.Reason, UserEventDefine.UserTryInitialize.SendEventMessage);
                break;
            case PatchEventDefine.PatchStatesChange change:
                if (tips.Content != change.Tips) Log.Info(change.Tips);
                tips.Content = change.Tips;
                slider.Value = change.Progress;
                progress.Content = $"{slider.Value * 100:0}%";
                break;
        }
    }

    /// <summary>Opens a box in front of all others; what the player confirms is done at once.</summary>
    public void ShowMessageBox(string content, Action ok)
    {
        MessageBox? box = boxes.Find(one => !one.Box.IsOn);
        if (box == null)
        {
            SceneObject copy = Copier.Copy(boxTemplate, boxTemplate.Parent!);
            box = new(copy, copy.FindBelow("txt_content")!.Get<Text>()!, copy.FindBelow("btn_ok")!.Get<Button>()!);
            boxes.Add(box);
        }
        box.Content.Content = content;
        box.Ok.Clicked = () =>
        {
            box.Box.SetActive(false);
            ok();
        };
        box.Box.SetActive(true);
        box.Box.SetAsLastSibling();
    }

    T Part<T>(string path) where T : class => Owner.Find(path)!.Get<T>()!;
}
