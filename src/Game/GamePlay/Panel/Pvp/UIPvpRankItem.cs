using System.Globalization;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A line of the ranking.</summary>
public sealed class UIPvpRankItem : UIItemBase
{
    [Child] UICommonAvatar head = null!;
    [Child] UIImageItem imgBg = null!;
    [Child] Text txtScore = null!, txtName = null!, txtRank = null!;

    /// <param name="index">The place, from 1.</param>
    /// <param name="data">Who has it; the player himself has the id 0.</param>
    public void Set(int index, RobotData data)
    {
        head.SetData(data.headId, data.frameId, "", false);
        txtName.Content = data.name ?? "";
        txtScore.Content = data.score.ToString(CultureInfo.InvariantCulture);
        txtRank.Content = index.ToString(CultureInfo.InvariantCulture);
        // The player has a picture of his own, and so has each of the first three places.
        int picture = (data.id, index) switch { (0, _) => 5, (_, 1) => 8, (_, 2) => 7, (_, 3) => 3, _ => 4 };
        imgBg.SetImage($"Assets/Bundles/Texture/UI/Pvp/ui_pvp_rank_{picture}.png", false);
    }
}
