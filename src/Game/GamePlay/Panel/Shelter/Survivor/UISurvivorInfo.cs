using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The page of one survivor; of a stranger only his shape.</summary>
public sealed class UISurvivorInfo : UIItemBase
{
    UIImageItem imgIcon = null!, imgLock = null!;
    SceneObject goLock = null!;
    Text txtName = null!, txtGender = null!, txtAge = null!, txtDesc = null!;

    public override void Awake()
    {
        imgIcon = BindItem<UIImageItem>("imgIcon")!;
        imgLock = BindItem<UIImageItem>("imgLock")!;
        goLock = MComponent.GetObj<SceneObject>("goLock")!;
        txtName = MComponent.GetComp<Text>("txtName")!;
        txtGender = MComponent.GetComp<Text>("txtGender")!;
        txtAge = MComponent.GetComp<Text>("txtAge")!;
        txtDesc = MComponent.GetComp<Text>("txtDesc")!;
    }

    public void SetSurvivor(int survivorId)
    {
        Survivor.Data row = Survivor.Get(survivorId)!;
        bool isKnown = SurvivorManager.Instance.IsSurvivorUnlock(survivorId);
        imgIcon.SetActive(isKnown);
        goLock.SetActive(!isKnown);
        (isKnown ? imgIcon : imgLock).SetImage(row.Icon, false);
        txtAge.Content = isKnown ? row.Age.ToString(CultureInfo.InvariantCulture) : "?";
        Utils.SetLang(txtDesc, isKnown ? row.Desc! : "UISurvivor2");
        Show(txtName, row.Name, "???");
        Show(txtGender, row.Gender, "?");

        void Show(Text text, string? key, string unknown)
        {
            if (isKnown) Utils.SetLang(text, key!);
            else UISurvivorItem.ShowPlain(text, unknown);
        }
    }
}
