using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A track of rewards with its passes side by side: a free one, and one for sale or more. All that waits can be claimed at once.</summary>
public abstract class UIPassGroup : UIPassTrack
{
    [Child] SceneObject goPart = null!, goPartTittle = null!;
    [Child] SceneObject goP1Unpurchased = null!, goP1Purchased = null!;
    [Child] MButton btnGetAll = null!, goBtnBuy1 = null!;
    [Child] Text txt_pass2Money = null!;
    [Child] UISuperGridLogic logic = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.LevelPassChanged] = OnChanged, [MessageConst.ChangeLanguage] = OnLanguageChange };

    /// <summary>The passes that are for sale, in the order of their ids.</summary>
    protected virtual PassOffer[] Offers => [new(goBtnBuy1, txt_pass2Money, goP1Unpurchased, goP1Purchased)];

    public override void Awake()
    {
        BindTrack(logic);
        foreach ((int index, PassOffer offer) in Offers.Index()) BindClick(offer.Buy, () => OnBuyPass(passIds[index + 1]));
        BindClick(btnGetAll, GetAll);
    }

    public override void SetActive(bool isActive)
    {
        base.SetActive(isActive);
        goPart.SetActive(isActive);
        goPartTittle.SetActive(isActive);
    }

    public virtual void Show(List<int> ids)
    {
        ShowRows(ids);
        UpdateTittle();
        MoveTo();
        ShowState();
    }

    /// <summary>Shows which passes the player has, what the others cost, and whether something waits on them.</summary>
    public void UpdateTittle()
    {
        btnGetAll.UpdateGray(!Passes.HasReward(passIds, Level));
        foreach ((int index, PassOffer offer) in Offers.Index())
        {
            bool isOpen = PurchaseManager.Instance.CheckPassOpen(passIds[index + 1]);
            offer.Price.Content = SDKManager.GetLocalizedProductPrice(Pass.Get(passIds[index + 1])!.ProductId!);
            offer.Unpurchased.SetActive(!isOpen);
            offer.Purchased.SetActive(isOpen);
            offer.Buy.Owner.SetActive(!isOpen);
        }
    }

    /// <summary>Says how far the player is, where the rows don't.</summary>
    protected virtual void ShowState() { }

    /// <summary>Shows what has changed. That may be news of another track's fund, and come before this one is filled.</summary>
    void OnChanged(object[] args)
    {
        if (passIds.Count > 0) UpdateTittle();
    }

    void OnLanguageChange(object[] args)
    {
        OnChanged(args);
        ShowState();
    }

    void GetAll()
    {
        CommonRewardData reward = Passes.ClaimAll(passIds, LevelPassManager.GetTarget(lps, passIds, Level));
        if (!reward.IsEmpty) UICommonReward.Show(reward);
        else
        {
            AudioMgr.Instance.PlaySound("ui_error");
            UITip.Show(Utils.GetLanguage("UIPatrol7"));
        }
    }

    /// <summary>A pass for sale, with what shows before and after somebody has bought it.</summary>
    protected readonly record struct PassOffer(MButton Buy, Text Price, SceneObject Unpurchased, SceneObject Purchased);
}
