using Engine;
using Engine.Desktop;
using Engine.Drawing;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>Some seconds of a battle as pictures of each tenth, side by side: how something moves doesn't show in single ones.</summary>
/// <param name="folder">Where the sheets go.</param>
/// <param name="host">Draws them.</param>
/// <param name="from">The battle's second with which it begins. From then on it goes on also while the battle stands still.</param>
/// <param name="to">It ends as many seconds later as there are between the two.</param>
sealed class Film(string folder, PictureHost host, float from, float to)
{
    const double Every = 0.1;

    /// <summary>Of a sheet, in pixels.</summary>
    const int Widest = 1720, Highest = 1000;

    readonly List<byte[]> pictures = [];
    int left = (int)MathF.Round((to - from) / (float)Every);
    int sheets;
    double next;

    int InRow => Math.Max(Widest / (host.PictureSize.Width / 2), 1);

    public void Look()
    {
        if (left == 0 || BattleManager.Instance.data.totalTime < from || Time.Elapsed < next) return;
        next = Math.Max(next + Every, Time.Elapsed + Every / 2);
        (int width, int height) = host.PictureSize;
        pictures.Add(Pixels.Halve(host.Draw(), width, height));
        if (--left == 0 || pictures.Count == InRow * Math.Max(Highest / (height / 2), 1)) Save();
    }

    /// <summary>The battle is over, maybe before the film is.</summary>
    public void End()
    {
        if (pictures.Count > 0) Save();
    }

    void Save()
    {
        int width = host.PictureSize.Width / 2, height = host.PictureSize.Height / 2;
        int across = Math.Min(InRow, pictures.Count), rows = (pictures.Count + across - 1) / across;
        byte[] sheet = new byte[across * width * rows * height * 4];
        for (int i = 0; i < pictures.Count; i++)
            for (int y = 0; y < height; y++)
                pictures[i].AsSpan(y * width * 4, width * 4).CopyTo(sheet.AsSpan(((i / across * height + y) * across + i % across) * width * 4));
        Pixels.SavePng(Path.Combine(folder, $"film-{++sheets:00}.png"), across * width, rows * height, sheet);
        pictures.Clear();
    }
}
