using ConfigData;

namespace GamePlay.Battle;

/// <summary>
/// Stretches toxic lines from cloud to cloud, and from clouds to their owner. It fires nothing by itself: <see cref="PoisonNovaLink"/> drives it.
/// </summary>
[Skill("PoisonNovaLinkSkill")]
public sealed class PoisonNovaLinkSkill : ParamSkill<PoisonNovaLinkSkill.ParamData>
{
    readonly List<LinkData> linkDataList = [];

    /// <summary>The clouds there are: the list of the skill that leaves them.</summary>
    List<BulletState> novaBulletList = [];
    bool isLinkNova, isLinkOwner;

    public override void OnInit(UnitState owner, Skill.Data data)
    {
        base.OnInit(owner, data);
        isLinkNova = isLinkOwner = false;
    }

    public override void OnUpgrade()
    {
        base.OnUpgrade();
        RefreshParamData();
        CheckAllLink();
    }

    public void OnLearned(List<BulletState> novaBulletList) => this.novaBulletList = novaBulletList;

    public void AllowLinkNova()
    {
        isLinkNova = true;
        CheckAllLink();
    }

    public void AllowLinkOwner()
    {
        isLinkOwner = true;
        CheckAllLink();
    }

    /// <summary>The skill that leaves the clouds adds each of them to the list once more, and takes it out once more.</summary>
    public void OnAddNova(BulletState nova)
    {
        novaBulletList.Add(nova);
        TryLink(nova);
    }

    /// <summary>Forgets a cloud. The lines to it go by themselves.</summary>
    public void OnRemoveNova(BulletState nova)
    {
        novaBulletList.Remove(nova);
        linkDataList.RemoveAll(link => link.HasLink(nova));
    }

    void CheckAllLink()
    {
        foreach (BulletState nova in novaBulletList) TryLink(nova);
    }

    void TryLink(BulletState nova)
    {
        if (isLinkNova)
        {
            foreach (BulletState other in novaBulletList)
                if (other != nova && Vector2.Distance(nova.GetPosition(), other.GetPosition()) <= paramData.distance && !IsLinked(nova, other))
                    Link(nova, other);
        }
        if (isLinkOwner) LinkToOwner(nova);
    }

    bool IsLinked(BulletState nova, BulletState other)
    {
        foreach (LinkData link in linkDataList)
            if (link.IsLink(nova, other)) return true;
        return false;
    }

    void Link(BulletState nova, BulletState other)
    {
        LinkData link = new(Fire(), nova, other, null);
        foreach (BulletState line in link.bulletList) (line as PoisonNovaLinkBullet)?.SetLinkBullet(nova, other);
        linkDataList.Add(link);
    }

    void LinkToOwner(BulletState nova)
    {
        LinkData link = linkDataList.Find(link => link.IsLink(nova, owner));
        if (link.bulletList == null)
        {
            link = new(Fire(), nova, null, owner);
            foreach (BulletState line in link.bulletList) (line as PoisonNovaLinkBullet)?.SetLinkUnit(nova, owner);
            linkDataList.Add(link);
        }
        // The line holds as long as he stays near enough.
        foreach (BulletState line in link.bulletList) (line as PoisonNovaLinkBullet)?.SetLinkDistance(paramData.distance);
    }

    List<BulletState> Fire()
    {
        List<BulletState> lines = [];
        for (int i = 0; i < BulletRow?.Num; i++) battleManager.bullets.AddBullet(this, BulletRow, Vector2.Zero, Vector2.Zero, null, made: lines);
        return lines;
    }

    /// <summary>The lines of one link: from a cloud to another one, or to a unit.</summary>
    readonly record struct LinkData(List<BulletState> bulletList, BulletState linkFrom, BulletState? linkToNova, UnitState? linkToOwner)
    {
        public bool HasLink(BulletState nova) => nova == linkFrom || nova == linkToNova;
        public bool IsLink(BulletState one, BulletState other) => one == linkFrom && other == linkToNova || one == linkToNova && other == linkFrom;
        public bool IsLink(BulletState nova, UnitState unit) => nova == linkFrom && unit == linkToOwner;
    }

    public record struct ParamData
    {
        /// <summary>The longest line.</summary>
        public float distance;
    }
}
