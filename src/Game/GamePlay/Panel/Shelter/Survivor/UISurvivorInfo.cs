/*
 * Fills the survivor page by id: a known survivor gets icon, age and translated texts, a stranger
 * the locked picture and question marks.
 */
using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The page of one survivor; of a stranger only his shape.</summary>
public sealed class UISurvivorInfo : UIItemBase
{
    [Child] UIImageItem imgIcon = null!, imgLock = null!;
    [Child] SceneObject goLock = null!;
    [Child] Text txtName = null!, txtGender = null!, txtAge = null!, txtDesc = null!;

    public void SetSurvivor(int survivorId)
    {
        Survivor.Data row = Survivor.Get(survivorId)!;
        bool isKnown = SurvivorManager.Instance.IsSurvivorUnlock(survivorId);
        imgIcon.SetActive(isKnown);
        goLock.SetActive(!isKnown);
        (isKnown ? imgIcon : imgLock).SetImage(row.Icon, false);
        txtAge.Content = isKnown ? row.Age.ToString(CultureInfo.InvariantCulture) : "?";
        // The description of a stranger is a language key as well, so both cases go through
        // SetLang.
        Utils.SetLang(txtDesc, isKnown ? row.Desc! : "UISurvivor2");
        Show(txtName, row.Name, "???");
        Show(txtGender, row.Gender, "?");

        // The placeholders are plain text rather than language keys, so they go through ShowPlain
        // instead.
        void Show(Text text, string? key, string unknown)
        {
            if (isKnown) Utils.SetLang(text, key!);
            else UISurvivorItem.ShowPlain(text, unknown);
        }
    }
}
