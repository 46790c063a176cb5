using System.Globalization;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A thing in the developers' list, with its number on a button that takes it.</summary>
public sealed class UIDebugMoneySelectItem : UIItemBase
{
    [Child] Text txtName = null!, txtDesc = null!, txtID = null!;
    [Child] MButton btnID = null!;
    bool isBattle;
    int id;

    public override void Awake()
    {
        BindClick(btnID, OnTake);
    }

    public void Show(int id, string name, string desc, bool isBattle)
    {
        (this.id, this.isBattle) = (id, isBattle);
        txtName.Content = Utils.GetLanguage(name);
        txtDesc.Content = Utils.GetLanguage(desc);
        txtID.Content = id.ToString(CultureInfo.InvariantCulture);
    }

    void OnTake()
    {
        UIDebugPanel panel = UIManager.Instance.GetOpenPanel<UIDebugPanel>()!;
        if (isBattle) panel.SetBattleMoneyId(id);
        else panel.SetMoneyId(id);
    }
}
