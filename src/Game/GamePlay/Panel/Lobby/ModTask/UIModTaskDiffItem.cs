/*
 * Fills one row of the difficulty box in UIModTaskPanel from a ChapterDiff row, showing either the
 * lock or the ratio depending on the player's chapter.
 */
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One of the difficulties, and the chance of a mission that it gives.</summary>
public sealed class UIModTaskDiffItem : UIItemBase
{
    [Child] UIImageItem imgIcon = null!;
    [Child] Text txtName = null!, txtRatio = null!;
    [Child] SceneObject goLock = null!;

    public void SetData(ChapterDiff.Data data)
    {
        // A colour that can't be parsed becomes white.
        Color color = Color.TryParse(data.Color!, out Color parsed) ? parsed : Color.White;
        imgIcon.SetImage(data.Icon, true);
        imgIcon.SetColor(color);
        txtName.Content = Utils.GetLanguage(data.Name!);
        txtName.Color = txtRatio.Color = color;
        // With Unlock 5, chapter 4 is locked and chapter 5 is open.
        bool isLocked = ChapterManager.Instance.ChapterId < data.Unlock;
        goLock.SetActive(isLocked);
        txtRatio.Owner.SetActive(!isLocked);
        txtRatio.Content = ExcelUtils.Figure(data.Ratio);
    }
}
