using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The track of a fund with its passes side by side. All that waits can be claimed at once.</summary>
public class UILevelPassGroup : UIPassTrack
{
    [Child] SceneObject goPart = null!, goPartTittle = null!;
    MButton btnGetAll = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.LevelPassChanged] = OnChanged, [MessageConst.ChangeLanguage] = _ => ShowState() };

    protected override int Level => LevelPassManager.GetPassLevel(passIds[0]);

    /// <summary>The passes that are for sale on a track.</summary>
    protected virtual int Paid => 2;

    public override void Awake()
    {
        BindTrack("logic");
        for (int i = 1; i <= Paid; i++)
        {
            int place = i;
            MComponent.GetComp<MButton>($"goBtnBuy{i}", () => OnBuyPass(passIds[place]));
        }
        btnGetAll = MComponent.GetComp<MButton>("btnGetAll", GetAll)!;
    }

    public override void SetActive(bool isActive)
    {
        base.SetActive(isActive);
        goPart.SetActive(isActive);
        goPartTittle.SetActive(isActive);
    }

    public virtual void Show(List<int> ids)
    {
        for (int i = 1; i <= Paid; i++) MComponent.GetComp<Text>($"txt_pass{i + 1}Money")!.Content = SDKManager.GetLocalizedProductPrice(Pass.Get(ids[i])!.ProductId!);
        ShowRows(ids);
        UpdateTittle();
        MoveTo();
        ShowState();
    }

    /// <summary>Shows which passes the player has, and whether something waits on them.</summary>
    public void UpdateTittle()
    {
        btnGetAll.UpdateGray(!Passes.HasReward(passIds, Level));
        for (int i = 1; i <= Paid; i++)
        {
            bool isOpen = PurchaseManager.Instance.CheckPassOpen(passIds[i]);
            MComponent.GetObj<SceneObject>($"goP{i}Unpurchased")!.SetActive(!isOpen);
            MComponent.GetObj<SceneObject>($"goP{i}Purchased")!.SetActive(isOpen);
            MComponent.GetObj<SceneObject>($"goBtnBuy{i}")!.SetActive(!isOpen);
        }
    }

    /// <summary>Says how far the player is, where the rows don't.</summary>
    protected virtual void ShowState() { }

    protected override UIItemBase MakeRow(UISuperGridLogic grid, int index)
    {
        UILevelPassItem row = grid.GetItem<UILevelPassItem>("UILevelPassItem");
        row.Show(lps[index], index, target, lps.Count, passIds);
        return row;
    }

    /// <summary>The tracks are filled one after the other, and a fund that begins anew is news for those that still wait, too.</summary>
    void OnChanged(object[] args)
    {
        if (passIds.Count > 0) UpdateTittle();
    }

    void GetAll()
    {
        CommonRewardData reward = Passes.ClaimAll(passIds, LevelPassManager.GetTarget(lps, passIds, Level));
        if (reward.moneyList.Count + reward.stoneList.Count > 0) UICommonReward.Show(reward);
        else
        {
            AudioMgr.Instance.PlaySound("ui_error");
            UITip.Show(Utils.GetLanguage("UIPatrol7"));
        }
    }
}
