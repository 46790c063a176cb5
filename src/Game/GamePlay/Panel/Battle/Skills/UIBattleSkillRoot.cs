/*
 * Keeps the battle's skill display in step with the hero's skill list. Init finds the hero and
 * fills the display; each LearnSkill message then runs Refresh, which adds only what is missing.
 * Update passes the frame time on to the gun and the learnt weapons, and Explain finds the tapped
 * one. Init must come before any refresh, which reads the hero.
 */
using ConfigData;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>The hero's gun, and the weapons that he has learnt in this battle.</summary>
public sealed class UIBattleSkillRoot : UIItemBase
{
    const int GunSkill = 100;

    /// <summary>
    /// Runs parallel to the items of goLearnGroup: entry i is the weapon of item i. Explain relies
    /// on this, so both must grow together.
    /// </summary>
    readonly List<int> showSkillIdList = [];
    [Child] UIBattleSkillMainItem goMain = null!;
    [Child] UIItemGroupLogic<UIBattleSkillLearnItem> goLearnGroup = null!;
    PlayerCharState player = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.LearnSkill] = Refresh };

    public override void Awake() => goMain.SetActive(false);

    public void Init()
    {
        player = BattleManager.Instance.units.GetPlayerChar()!;
        Refresh([]);
    }

    public override void Update(float dt)
    {
        goMain.Update(dt);
        List<UIBattleSkillLearnItem> items = goLearnGroup.GetAllItem();
        for (int i = 0; i < items.Count; i++) items[i].Update(dt);
    }

    /// <summary>All weapons fire by themselves: whoever taps one hears what it does.</summary>
    public void Explain(Vector2 screenPos)
    {
        int index = goLearnGroup.GetAllItem().FindIndex(IsHit);
        if (index < 0 && !IsHit(goMain)) return;
        // A negative index here means that the gun was hit. Without a weapon row or a description
        // no tip opens.
        if (Weapon.Get(index < 0 ? GunSkill : showSkillIdList[index])?.Desc is { } text) UITip.Show(Utils.GetLanguage(text));

        bool IsHit(UIItemBase item) => item.activeSelf && item.RectTrans.Holds(item.RectTrans.FromScreen(screenPos));
    }

    /// <summary>
    /// The message's arguments aren't used: the whole skill list is read again, so Init can pass an
    /// empty array. Items are added but not taken away.
    /// </summary>
    void Refresh(object[] args)
    {
        foreach (SkillObj skill in player.skills)
        {
            int id = skill.Data.SkillId;
            if (id == GunSkill)
            {
                goMain.SetSkill(skill);
                goMain.SetActive(true);
            }
            else if (skill.Data.UIShow && !showSkillIdList.Contains(id))
            {
                goLearnGroup.AddItem().SetSkill(skill);
                showSkillIdList.Add(id);
            }
        }
    }
}
