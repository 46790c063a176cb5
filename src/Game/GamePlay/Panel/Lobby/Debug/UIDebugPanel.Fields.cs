using ConfigData;
using Engine.UI.Controls;
using GamePlay.Battle;

namespace GamePlay.Panel;

// What is done with a number that somebody has entered. Without a whole number in each field nothing happens.
public sealed partial class UIDebugPanel
{
    [Child] InputField inputMoneyId = null!, inputMoneyNum = null!, inputStoneId = null!, inputStoneNum = null!, inputBattleMoneyId = null!;
    [Child] InputField inputChapter = null!, inputDiffIapChapter = null!, inputEnterChapter = null!, inputLearnId = null!, inputWeaponMod = null!;
    [Child] MButton btnMoney = null!, btnStone = null!, btnBattleMoney = null!, btnChapter = null!, btnDiffIapChapter = null!, btnEnterChapter = null!;
    [Child] MButton btnLearn = null!, btnWeaponMod = null!;
    FieldAction[] fieldActions = [];

    void FindFields() => fieldActions =
    [
        new(btnMoney, OnMoney, inputMoneyId, inputMoneyNum),
        new(btnStone, OnStone, inputStoneId, inputStoneNum),
        new(btnBattleMoney, OnBattleMoney, inputBattleMoneyId),
        new(btnChapter, OnChapter, inputChapter),
        new(btnDiffIapChapter, OnDiffIapChapter, inputDiffIapChapter),
        new(btnEnterChapter, OnEnterChapter, inputEnterChapter),
        new(btnLearn, OnLearn, inputLearnId),
        new(btnWeaponMod, OnWeaponMod, inputWeaponMod),
    ];

    void OnMoney()
    {
        if (!TryRead(inputMoneyId, out int id) || !TryRead(inputMoneyNum, out int count)) return;
        if (MoneyConfig.Exist(id)) MoneyManager.Instance.AddMoney(id, count, ItemTransactionPlacement.gm);
        else DLog.LogError("不存在这个货币ID");
    }

    /// <summary>One stone, unless a number is given.</summary>
    void OnStone()
    {
        int count = 1;
        if (!TryRead(inputStoneId, out int id) || inputStoneNum.Text != "" && !TryRead(inputStoneNum, out count)) return;
        if (StoneManager.GetStoneConfig(id) == null) return;
        StoneManager.Instance.AddStone(new StoneData(id, count));
        MessageCenter.Announce(MessageConst.StoneDataChanged, false);
    }

    /// <summary>Lets the thing fall before the hero.</summary>
    void OnBattleMoney()
    {
        if (!TryRead(inputBattleMoneyId, out int id) || !BattleMoney.Exist(id) || Hero is not { } hero) return;
        MapObj.CreateDrop(id, 1, hero.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY), hero, MapSearchDrop.EAnimType.Fly);
    }

    void OnChapter()
    {
        if (TryReadChapter(inputChapter, out int chapter)) ChapterManager.Instance.ChangeChapter(chapter);
    }

    /// <summary>Sets from which chapter on enemies follow the player's purchases.</summary>
    void OnDiffIapChapter()
    {
        if (TryRead(inputDiffIapChapter, out int chapter)) ChapterManager.Instance.DiffIapChapterId = chapter;
    }

    /// <summary>Not from inside a battle: there would be two.</summary>
    void OnEnterChapter()
    {
        if (BattleManager.Instance.inBattle || !TryReadChapter(inputEnterChapter, out int chapter)) return;
        ClosePanel<UIMain>();
        ClosePanel<UIBottom>();
        CloseSelfPanel();
        OpenPanel<UILoadBattlePanel>(new UILoadBattlePanel.OpenData(chapter));
    }

    void OnLearn()
    {
        if (!TryRead(inputLearnId, out int id) || Hero is not { } hero) return;
        if (BattleLearn.Exist(id)) hero.unitLearn.Learn(id, false);
        else DLog.LogError("不存在这个学习表ID");
    }

    void OnWeaponMod()
    {
        if (!TryRead(inputWeaponMod, out int id)) return;
        if (WeaponMod.Exist(id)) WeaponManager.Instance.UnlockMod(id);
        else DLog.LogError("不存在这个武器配件");
    }

    bool TryRead(InputField field, out int number) => int.TryParse(field.Text, out number);

    bool TryReadChapter(InputField field, out int chapter)
    {
        if (!TryRead(field, out chapter)) return false;
        if (PowerManager.GetChapterProperty(chapter) != null) return true;
        DLog.LogError("不存在这个章节");
        return false;
    }
}
