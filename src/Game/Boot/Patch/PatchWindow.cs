using Engine.Templates;
using Engine.UI;
using Engine.UI.Controls;

namespace Boot.Patch;

/// <summary>The first thing that the player sees: how far the start has come, and what went wrong.</summary>
public sealed class PatchWindow : Component
{
    const int Megabyte = 1048576;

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
            case PatchEventDefine.FoundUpdateFiles found:
                ShowMessageBox($"Found update patch files, Total count {found.TotalCount} Total szie {Megabytes(Math.Max(found.TotalSizeBytes, Megabyte / 10))}", UserEventDefine.UserBeginDownloadWebFiles.SendEventMessage);
                break;
            case PatchEventDefine.DownloadProgressUpdate now:
                slider.Value = (float)now.CurrentDownloadCount / now.TotalDownloadCount;
                progress.Content = $"{slider.Value * 100:0}%";
                tips.Content = $"{now.CurrentDownloadCount}/{now.TotalDownloadCount} {Megabytes(now.CurrentDownloadSizeBytes)}/{Megabytes(now.TotalDownloadSizeBytes)}";
                break;
            case PatchEventDefine.PackageVersionUpdateFailed:
                ShowMessageBox("Failed to update static version, please check the network status.", UserEventDefine.UserTryUpdatePackageVersion.SendEventMessage);
                break;
            case PatchEventDefine.PatchManifestUpdateFailed:
                ShowMessageBox("Failed to update patch manifest, please check the network status.", UserEventDefine.UserTryUpdatePatchManifest.SendEventMessage);
                break;
            case PatchEventDefine.WebFileDownloadFailed failure:
                ShowMessageBox("Failed to download file : " + failure.FileName, UserEventDefine.UserTryDownloadWebFiles.SendEventMessage);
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

    static string Megabytes(long bytes) => $"{(double)bytes / Megabyte:0.0}MB";

    T Part<T>(string path) where T : class => Owner.Find(path)!.Get<T>()!;
}
