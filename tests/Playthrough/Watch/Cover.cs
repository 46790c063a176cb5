using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.UI;
using FrameWork;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Playthrough;

/// <summary>Measures what lies over the hero's bar, his face and that of a boss: texts, and whatever of the screen is drawn after them.</summary>
sealed class Cover
{
    const float Every = 0.5f, Patience = 2;

    /// <summary>Of a bar or a face. A smaller part hides nothing.</summary>
    const float Third = 1 / 3f;

    /// <summary>Through what is fainter one sees.</summary>
    const float Faint = 0.35f;

    /// <summary>The part of a glow's width that isn't fainter.</summary>
    const float Core = 0.45f;

    /// <summary>Whatever takes so much of the screen's width is a veil over all of it.</summary>
    const float Veil = 0.95f;

    readonly List<(string Name, Vector4 Area)> shown = [];
    readonly Dictionary<(string Covered, Renderer By), float> since = [];
    readonly HashSet<(string Covered, Renderer By)> now = [];
    readonly HashSet<string> counted = [];
    float next;

    /// <summary>Battle seconds for which something touched each of them, by its name.</summary>
    public SortedDictionary<string, double> Seconds { get; } = new(StringComparer.Ordinal);

    public void Look(float time, Action<string, string, Vector2, string> tell)
    {
        if (time < next || BattleManager.Instance.units.GetPlayerChar() is not { dead: false, hpBar: { goRoleBar.IsActive: true } bar } hero) return;
        next = time + Every;
        // In a match the fight goes on behind them, and the first second of a battle behind its loading screen.
        if (UIManager.Instance.GetOpenPanel<UIBattleLearnPanel>() != null || UIManager.Instance.IsPanelOpen<UILoadBattlePanel>()) return;
        now.Clear();
        counted.Clear();
        FindShown(hero, bar);
        Compare(bar.Owner);
        foreach ((string Covered, Renderer By) pair in now)
        {
            if (since.TryAdd(pair, time) || time - since[pair] < Patience) continue;
            since[pair] = float.PositiveInfinity;
            tell(NameOf(pair.By), $"covers {pair.Covered}", hero.GetPosition(), pair.By is Text text ? text.Content : pair.By.GetType().Name);
        }
        foreach ((string, Renderer) pair in since.Keys.Except(now).ToList()) since.Remove(pair);
    }

    void FindShown(PlayerCharState hero, HpBar bar)
    {
        shown.Clear();
        shown.Add(("the hero's bar", bar.goRoleBar.Children.Select(static part => part.Get<SpriteRenderer>()).OfType<SpriteRenderer>().Where(static part => part.IsAtWork)
            .Select(static part => part.WorldBounds).Aggregate(Around)));
        foreach (UnitState unit in BattleManager.Instance.units.units.Values)
            if ((unit == hero || unit is EnemyCharState { isBoss: true, dead: false }) && Looks.FaceOf((CharState)unit) is { } face)
                shown.Add((unit == hero ? "the hero's face" : "a boss's face", face));
    }

    void Compare(SceneObject bar)
    {
        bool isAfterBar = false;
        Vector4 view = BattleManager.Instance.sceneCamera.View;
        float widest = Veil * (view.Z - view.X);
        foreach (ref readonly DrawnItem item in DrawOrder.Walk())
        {
            Renderer one = item.Renderer;
            if (one.Owner.IsBelow(bar))
            {
                isAfterBar = true;
                continue;
            }
            bool isOfScreen = item.Layer == Layers.Number("UI");
            if (!isAfterBar && !isOfScreen && one is not Text || item.Alpha * one.Alpha < Faint || AreaOf(one, isOfScreen) is not { } area || area.Z - area.X > widest) continue;
            foreach ((string name, Vector4 under) in shown)
            {
                Vector4 both = Area.Both(area, under);
                if (both.X >= both.Z || both.Y >= both.W) continue;
                string pair = $"{NameOf(one)} on {name}";
                if (counted.Add(pair)) Seconds[pair] = Seconds.GetValueOrDefault(pair) + Every;
                if (SizeOf(both) > Third * SizeOf(under)) now.Add((name, one));
            }
        }
    }

    /// <summary>Parts without a name of their own are called Object.</summary>
    static string NameOf(Renderer one)
    {
        SceneObject thing = one.Owner;
        while (thing is { Name: "Object", Parent: { } whole }) thing = whole;
        return thing.Name;
    }

    /// <summary>In the battle's world, also of what the screen shows over it.</summary>
    static Vector4? AreaOf(Renderer one, bool isOfScreen)
    {
        if (one is SpriteRenderer picture) return picture.WorldBounds;
        if (one is Text text ? text.Content == "" : one is not Graphic or HitArea) return null;
        Vector4 area = one is Text words ? AreaOf(words) : one.Owner.Rect!.WorldBounds;
        if (one is Image { Sprite.Name: "glow" }) area = Area.At(new Vector2(area.X + area.Z, area.Y + area.W) / 2, Core * new Vector2(area.Z - area.X, area.W - area.Y));
        if (!isOfScreen) return area;
        Vector2 min = ToBattle(new(area.X, area.Y)), max = ToBattle(new(area.Z, area.W));
        return new(min.X, min.Y, max.X, max.Y);
    }

    /// <summary>Of its letters: the rectangle may be larger.</summary>
    static Vector4 AreaOf(Text text)
    {
        (Vector2 min, Vector2 max) = text.Owner.Rect is { } rect ? (rect.Min, rect.Max) : default;
        Vector2 size = text.Measure(text is { Wrap: true, Owner.Rect: not null } ? max.X - min.X : float.PositiveInfinity) * (text.ShownSize / text.Size);
        Vector2 corner = min + (max - min - size) * new Vector2((int)text.Alignment % 3 / 2f, 1 - (int)text.Alignment / 3 / 2f);
        return Area.Around(corner, corner + size, text.Owner.ToWorld);
    }

    static Vector2 ToBattle(Vector2 place) => BattleManager.Instance.sceneCamera.ScreenToWorld(UIRoot.Instance.uiCamera.WorldToScreen(place));
    static Vector4 Around(Vector4 a, Vector4 b) => new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Max(a.Z, b.Z), MathF.Max(a.W, b.W));
    static float SizeOf(Vector4 area) => (area.Z - area.X) * (area.W - area.Y);
}
