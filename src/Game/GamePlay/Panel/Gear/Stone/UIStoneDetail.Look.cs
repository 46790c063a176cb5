using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

// How stones look wherever one is explained.
public sealed partial class UIStoneDetail
{
    /// <summary>The colours of backgrounds, by quality.</summary>
    public static readonly Dictionary<EQuality, Color> StoneBGColorConfig = new()
    {
        [EQuality.Quality1] = new(0.573f, 0.592f, 0.663f),
        [EQuality.Quality2] = new(0.122f, 0.792f, 0.275f),
        [EQuality.Quality3] = new(0.165f, 0.529f, 0.996f),
        [EQuality.Quality4] = new(0.702f, 0.141f, 0.882f),
        [EQuality.Quality5] = new(0.996f, 0.443f, 0.039f),
        [EQuality.Quality6] = new(0.996f, 0.188f, 0.275f),
        [EQuality.Quality7] = new(0.996f, 0.753f, 0.220f),
    };

    /// <summary>The colours of names and descriptions, by quality.</summary>
    public static readonly Dictionary<EQuality, Color> StoneNameColorConfig = new()
    {
        [EQuality.Quality1] = new(0.831f, 0.855f, 0.906f),
        [EQuality.Quality2] = new(0.349f, 0.914f, 0.192f),
        [EQuality.Quality3] = new(0.067f, 0.616f, 0.980f),
        [EQuality.Quality4] = new(0.871f, 0.176f, 0.996f),
        [EQuality.Quality5] = new(0.996f, 0.608f, 0.043f),
        [EQuality.Quality6] = new(0.996f, 0.463f, 0.522f),
        [EQuality.Quality7] = new(0.996f, 0.925f, 0.259f),
    };

    /// <summary>Shows a kind of stone: its cell without a number, its name and all that it does, in its colours.</summary>
    internal static void ShowStone(Stone.Data stone, bool isLock, UIStoneItem item, Image background, Text name, Text desc)
    {
        item.SetData(new(stone.Id, 0) { isNew = false, isLock = isLock, noShadow = true }, isOwn: true);
        name.Content = StoneManager.GetStoneName(stone);
        background.Color = StoneBGColorConfig[stone.Quality];
        name.Color = StoneNameColorConfig[stone.Quality];
        Describe(stone, desc);
    }

    internal static void Describe(Stone.Data stone, Text desc)
    {
        desc.Content = ExcelUtils.GetFormatDesc(stone);
        desc.Color = StoneNameColorConfig[stone.Quality];
    }
}
