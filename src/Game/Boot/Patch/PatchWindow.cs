/*
 * Shows the messages of the package's start as a bar, a line of text and boxes, and sends the
 * player's answers back as UserEventDefine messages. It never touches the state machine itself:
 * both directions run through PatchEvents, to which it listens from OnCreated until OnDestroyed.
 * It has to exist before the operation starts, since the first state reports at once and messages
 * aren't kept for late listeners. Boxes are copied from a hidden template and used again after
 * they are closed.
 */
using Engine.Input;
using Engine.Templates;
using Engine.UI;
using Engine.UI.Controls;

namespace Boot.Patch;

/// <summary>The first thing that the player sees: how far the start has come, and what went wrong.</summary>
public sealed class PatchWindow : Component
{
    const int Megabyte = 1048576;

    sealed record MessageBox(SceneObject Box, Text Content, Button Ok, Text OkText, Button Skip);

    /// <summary>
    /// Grows only when a message comes while all its boxes are open; closed ones stay in the list
    /// for the next message.
    /// </summary>
    readonly List<MessageBox> boxes = [];
    StartTexts texts = null!;
    SceneObject boxTemplate = null!;
    Slider slider = null!;
    Button skip = null!;
    Text tips = null!, progress = null!;

    protected override void OnCreated()
    {
        texts = new();
        slider = Part<Slider>("Canvas/Panel/Slider");
        slider.Value = 0;
        tips = Part<Text>("Canvas/Panel/tips");
        progress = Part<Text>("Canvas/Panel/progress");
        skip = Part<Button>("Canvas/Panel/btn_skip");
        skip.Clicked = UserEventDefine.UserPlayWithoutUpdate.SendEventMessage;
        skip.Owner.SetActive(false);
        boxTemplate = Owner.Find("Canvas/MessageBox")!;
        boxTemplate.SetActive(false);
        List<Text> all = [];
        Owner.GetAllBelow(all, alsoInactive: true);
        // The template is already switched off, so inactive objects must be searched too. Its skip
        // label is set before any copy is made, and the copies take it over.
        foreach (Text text in all.Where(static text => text.Name == "txt_skip")) text.Content = texts.Get("StartWithoutUpdate");
        PatchEvents.Sent += OnEvent;
    }

    protected override void OnFrame()
    {
        if (!Device.WentDown(Key.Enter)) return;
        // Stops at the first box that takes the key, so that one press confirms no more than one.
        foreach (MessageBox box in boxes)
            if (box.Ok.PressByKey()) return;
    }

    /// <summary>
    /// The event is static and would otherwise keep calling a destroyed window.
    /// </summary>
    protected override void OnDestroyed() => PatchEvents.Sent -= OnEvent;

    void OnEvent(object message)
    {
        switch (message)
        {
            case PatchEventDefine.InitializeFailed failure:
                ShowMessageBox(texts.Get("StartFailed", failure.Reason), UserEventDefine.UserTryInitialize.SendEventMessage, isNeeded: true);
                break;
            case PatchEventDefine.PatchStatesChange change:
                string doing = texts.Get(change.Tips);
                // FsmEnterLocalPackage sends this each frame with the same text; only a new text
                // is logged.
                if (tips.Content != doing) Log.Info(doing);
                tips.Content = doing;
                slider.Value = change.Progress;
                ShowPercent();
                // The offer to skip belongs to the request that was slow, and goes when a state
                // reports anew.
                skip.Owner.SetActive(false);
                break;
            case PatchEventDefine.ServerIsSlow:
                skip.Owner.SetActive(true);
                break;
            case PatchEventDefine.FoundUpdateFiles found:
                // Shows at least 0.1 MB: an update of 2,000 bytes would otherwise read 0.0.
                ShowMessageBox(texts.Get("StartFound", found.TotalCount, Megabytes(Math.Max(found.TotalSizeBytes, Megabyte / 10))),
                    UserEventDefine.UserBeginDownloadWebFiles.SendEventMessage, StartTexts.Ok);
                break;
            case PatchEventDefine.DownloadProgressUpdate now:
                // The bar counts files, not bytes: 3 of 12 gives 0.25, shown as 25 percent. The
                // total isn't zero, because a download is only offered when there are files to
                // fetch.
                slider.Value = (float)now.CurrentDownloadCount / now.TotalDownloadCount;
                ShowPercent();
                tips.Content = $"{now.CurrentDownloadCount}/{now.TotalDownloadCount} {Megabytes(now.CurrentDownloadSizeBytes)}MB/{Megabytes(now.TotalDownloadSizeBytes)}MB";
                break;
            case PatchEventDefine.PackageVersionUpdateFailed:
                ShowMessageBox(texts.Get("StartVersionFailed"), UserEventDefine.UserTryUpdatePackageVersion.SendEventMessage);
                break;
            case PatchEventDefine.PatchManifestUpdateFailed:
                ShowMessageBox(texts.Get("StartManifestFailed"), UserEventDefine.UserTryUpdatePatchManifest.SendEventMessage);
                break;
            case PatchEventDefine.UpdateDoesNotStart:
                ShowMessageBox(texts.Get("StartUpdateFailed"), UserEventDefine.UserTryUpdatePackageVersion.SendEventMessage);
                break;
            case PatchEventDefine.WebFileDownloadFailed failure:
                ShowMessageBox(texts.Get("StartFileFailed", failure.FileName), UserEventDefine.UserTryDownloadWebFiles.SendEventMessage);
                break;
        }
    }

    /// <summary>Opens a box in front of all others; what the player confirms is done at once.</summary>
    /// <param name="content">What it says.</param>
    /// <param name="ok">What the player confirms.</param>
    /// <param name="label">The key of the text on that button.</param>
    /// <param name="isNeeded">Without it there is no game to play.</param>
    public void ShowMessageBox(string content, Action ok, string label = StartTexts.Retry, bool isNeeded = false)
    {
        MessageBox? box = boxes.Find(one => !one.Box.IsOn);
        if (box == null)
        {
            SceneObject copy = Copier.Copy(boxTemplate, boxTemplate.Parent!);
            box = new(copy, copy.FindBelow("txt_content")!.Get<Text>()!,
                copy.FindBelow("btn_ok")!.Get<Button>()!, copy.FindBelow("txt_ok")!.Get<Text>()!, copy.FindBelow("btn_skip")!.Get<Button>()!);
            boxes.Add(box);
        }
        box.Content.Content = content;
        box.OkText.Content = texts.Get(label);
        // Set at each opening, since a box used again still holds the actions of its last message.
        box.Ok.Clicked = () => Close(ok);
        box.Skip.Clicked = () => Close(UserEventDefine.UserPlayWithoutUpdate.SendEventMessage);
        // Without the skip button, trying again is the only answer that the box offers.
        box.Skip.Owner.SetActive(!isNeeded);
        box.Box.SetActive(true);
        box.Box.SetAsLastSibling();

        void Close(Action then)
        {
            // Hidden before the action runs. The action may raise a new message at once, which may
            // take this same box; hiding it afterwards would close the new message.
            box.Box.SetActive(false);
            then();
        }
    }

    /// <summary>
    /// Reads the slider, so its value must be set first.
    /// </summary>
    void ShowPercent() => progress.Content = texts.Get(StartTexts.Percent, (int)MathF.Round(slider.Value * 100));

    static string Megabytes(long bytes) => $"{(double)bytes / Megabyte:0.0}";

    /// <summary>
    /// The path and the control must exist in the prefab; a missing one fails here, while the
    /// window is being created.
    /// </summary>
    T Part<T>(string path) where T : class => Owner.Find(path)!.Get<T>()!;
}
