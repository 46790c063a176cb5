/*
 * Shows the gun's remaining rounds, its reload progress and any extra rounds. SetSkill takes the
 * skill, and Update then reads it each frame through SetCount, which rewrites a text only when its
 * number has changed. Before the first SetSkill, Update does nothing.
 */
using System.Globalization;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>The gun with its magazine.</summary>
public sealed class UIBattleSkillMainItem : UIItemBase
{
    const string Icon = "Assets/Bundles/Texture/Icon/Gun/Rifle1.png";

    [Child] UIImageItem imgIcon = null!;
    [Child] Image imgProgress = null!;
    [Child] Text txtCount = null!, txtExtra = null!;
    [Child] SceneObject goExtra = null!;
    SkillObj? skill;

    /// <summary>The numbers that the texts show.</summary>
    int lastRemainRound, lastRound, lastExtraRound;

    public void SetSkill(SkillObj skill)
    {
        // The root hands over the gun at each refresh; the same id again changes nothing.
        if (this.skill?.Data.SkillId == skill.Data.SkillId) return;
        this.skill = skill;
        // No extra count that is shown can be -1, so its text is written anew for the new skill.
        lastRemainRound = lastRound = lastExtraRound = -1;
        imgIcon.SetImage(Icon, false);
        SetCount(skill);
    }

    public override void Update(float dt)
    {
        if (skill != null) SetCount(skill);
    }

    void SetCount(SkillObj skill)
    {
        // With 30 rounds, round 1 shows 30/30 and round 30 shows 1/30. While reloading it is 0/30.
        bool isReady = skill.isFire || skill.IsCdFinish;
        imgProgress.FillAmount = isReady ? 0 : skill.cd / skill.CdMax;
        // The round at hand, counted from 1, still belongs to what remains.
        int all = skill.Data.Round, remain = isReady ? all - skill.round + 1 : 0;
        if (remain != lastRemainRound || all != lastRound)
        {
            (lastRemainRound, lastRound) = (remain, all);
            // Two ints take at most 11 characters each, and with the slash that makes 23, so 24
            // suffice.
            Span<char> text = stackalloc char[24];
            text.TryWrite($"{remain}/{all}", out int length);
            txtCount.SetContent(text[..length]);
        }
        goExtra.SetActive(skill.extraRound > 0);
        if (skill.extraRound <= 0 || skill.extraRound == lastExtraRound) return;
        lastExtraRound = skill.extraRound;
        txtExtra.Content = lastExtraRound.ToString(CultureInfo.InvariantCulture);
    }
}
