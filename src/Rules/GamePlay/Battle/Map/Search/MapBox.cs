using ConfigData;

namespace GamePlay.Battle;

/// <summary>What somebody has lost with his life in a match. Whoever stands still at it gets one thing after the other.</summary>
public sealed class MapBox : SearchPointBase
{
    /// <summary>Where things come out.</summary>
    public SceneObject transFlyOut = null!;

    List<int> ids = [];
    int id, index;
    Quality.Data? quality;

    public override int Index => id;
    public override bool IsFinish => index >= ids.Count;
    public override SearchPointType Type => SearchPointType.Box;

    /// <summary>How good the next thing is.</summary>
    public EQuality ItemQuality => quality?.Quality ?? EQuality.Quality2;

    public void Init(int id, List<int> ids)
    {
        (this.id, this.ids, index) = (id, ids, 0);
        RefreshItem();
        MapObj.Instance.AddSearchPoint(this);
    }

    /// <summary>Seconds until the next thing comes out.</summary>
    public float GetMaxBarTime() => quality!.Time * (Constants.PLAYER_BOX_TIME_DELTA + 1);

    /// <summary>Gives the next thing.</summary>
    public void GetItem(UnitState player)
    {
        DLog.LogFormat("获得物品[{0}][{1}]x{2}", ids[index], BattleMoney.Get(ids[index])!.Name, 1);
        MapObj.CreateDrop(ids[index], 1, transFlyOut.Position, player, MapSearchDrop.EAnimType.Fly);
        index++;
        RefreshItem();
    }

    void RefreshItem()
    {
        quality = IsFinish ? null : Quality.Get(BattleMoney.Get(ids[index])!.Quality);
        goAnim.SetActive(!IsFinish);
    }
}
