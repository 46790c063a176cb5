using Engine.Drawing;
using Engine.UI;

namespace GamePlay.Battle;

/// <summary>
/// Sees to it that nothing lies on what one has to read. Who gives way to whom stands in <see cref="ESign"/>; of two of a kind the one that
/// came later does. Hero and foes are where they are.
/// </summary>
public sealed class Signs
{
    const float Gap = 0.15f;

    /// <summary>Units a battle second with which a sign moves aside.</summary>
    const float Speed = 15;

    /// <summary>Seconds that a sign takes to fade.</summary>
    const float FadeSeconds = 0.15f;

    /// <summary>How much is left of what has paled.</summary>
    const float Pale = 0.3f;

    /// <summary>The least seconds between two times that a sign comes: any faster, it would flicker.</summary>
    const float Rest = 1;

    /// <summary>
    /// How much the distance of a free place from where a sign is now counts beside that from where it belongs. Without this, a sign would go to and
    /// fro before a hero who stands right there.
    /// </summary>
    const float Inertia = 0.3f;

    readonly List<ISign> known = [];

    /// <summary>Lets signs fade that have to give way: one for each that has been given a place.</summary>
    readonly Dictionary<ISign, Veil> veils = [];
    readonly List<(ESign Kind, ISign? Sign, Vector4 Area)> shown = [];

    /// <summary>The areas of all to which the sign at hand gives way.</summary>
    readonly List<Vector4> firmer = [];

    // The places beside those areas, to the side and in height, at which the sign at hand may find room.
    readonly List<float> columns = [], rows = [];

    /// <summary>The frame for which <see cref="shown"/> holds.</summary>
    int frame;

    /// <summary>All that have been added, whether they show or not.</summary>
    public IReadOnlyList<ISign> Known => known;

    /// <summary>All that can be read in this frame. What fades is in nobody's way any more.</summary>
    public List<(ESign Kind, ISign? Sign, Vector4 Area)> Shown
    {
        get
        {
            if (frame != Time.Frame) Look();
            return shown;
        }
    }

    /// <summary>From now on others give way to the sign while it shows, until the battle ends. One that stood for something else comes anew.</summary>
    public void Add(ISign sign)
    {
        if (!known.Contains(sign)) known.Add(sign);
        else if (veils.TryGetValue(sign, out Veil? veil)) veil.Fall(true, 1);
    }

    /// <summary>Forgets all signs: the battle is over, and its map and controls go.</summary>
    public void Clear()
    {
        known.Clear();
        // The screens stay, and show there again.
        foreach (Veil veil in veils.Values) veil.Fall(false, 1);
        veils.Clear();
        shown.Clear();
    }

    /// <summary>Whether anything that has to be read lies in an area.</summary>
    /// <param name="only">Nothing but this kind counts.</param>
    public bool Covers(Vector4 area, ESign? only = null)
    {
        foreach ((ESign kind, _, Vector4 other) in Shown)
            if ((only ?? kind) == kind && Area.Meet(area, other)) return true;
        return false;
    }

    /// <summary>The free place nearest to where a sign belongs; null when there is none.</summary>
    /// <param name="now">The middle of where the sign is.</param>
    /// <param name="home">The middle of where it belongs.</param>
    /// <param name="reach">Where its middle may be.</param>
    public Vector2? Find(ISign sign, Vector2 now, Vector2 home, Vector2 size, Vector4 reach)
    {
        FindFirmer(sign);
        return Find(now, home, size, reach);
    }

    /// <summary>
    /// Where a sign is next on its way to the nearest free place. It glides there. On a longer way it fades before something to which it gives way, and
    /// comes again at the other end. Without a free place it doesn't show until there is one.
    /// </summary>
    public Vector2 Move(ISign sign, Vector2 now, Vector2 home, Vector2 size, Vector4 reach)
    {
        FindFirmer(sign);
        if (!veils.TryGetValue(sign, out Veil? veil)) veils[sign] = veil = new(sign.Picture!.GetOrAdd<CanvasGroup>());
        float seconds = Time.Delta * BattleManager.Instance.data.Speed;
        bool wasHidden = veil.IsHidden, wasFalling = veil.IsFalling;
        Vector2? free = Find(wasHidden ? home : now, home, size, reach);
        Vector2 next = now;
        if (free is { } goal) next = wasHidden ? goal : Towards(now, goal, Speed * seconds);
        bool isNear = free is { } end && Vector2.Distance(now, end) < Speed * FadeSeconds;
        bool hasToHide = free == null || veil.Rests || !isNear && !IsFree(Area.At(next, size));
        veil.Fall(hasToHide, seconds / FadeSeconds);
        if (hasToHide) next = now;
        // The signs that are placed after this one have to look again.
        if (next != now || hasToHide != wasFalling) frame = 0;
        return next;
    }

    /// <summary>A sign that can't move aside shows as long as it covers nothing to which it gives way.</summary>
    /// <param name="area">What it covers when it shows.</param>
    public void Stay(ISign sign, Vector4 area)
    {
        Vector2 low = new(area.X, area.Y), high = new(area.Z, area.W), middle = (low + high) / 2;
        Move(sign, middle, middle, high - low, new(middle, middle.X, middle.Y));
    }

    /// <summary>What can't give way pales, bit by bit, while it lies on something that one has to see.</summary>
    public static void Fade(CanvasGroup picture, bool isInTheWay, float seconds)
    {
        float step = seconds / FadeSeconds;
        picture.Alpha += Math.Clamp((isInTheWay ? Pale : 1) - picture.Alpha, -step, step);
    }

    static Vector2 Towards(Vector2 from, Vector2 to, float step)
    {
        Vector2 way = to - from;
        float distance = way.Length();
        return distance <= step ? to : from + way * (step / distance);
    }

    Vector2? Find(Vector2 now, Vector2 home, Vector2 size, Vector4 reach)
    {
        home = Within(reach, home);
        if (IsFree(Area.At(home, size))) return home;
        columns.Clear();
        rows.Clear();
        columns.Add(home.X);
        rows.Add(home.Y);
        Vector2 half = size / 2 + new Vector2(Gap);
        foreach (Vector4 area in firmer)
        {
            AddWithin(columns, area.X - half.X, area.Z + half.X, reach.X, reach.Z);
            AddWithin(rows, area.Y - half.Y, area.W + half.Y, reach.Y, reach.W);
        }
        Vector2? best = null;
        float least = float.MaxValue;
        foreach (float x in columns)
        {
            foreach (float y in rows)
            {
                Vector2 place = new(x, y);
                float way = Vector2.Distance(place, home) + Inertia * Vector2.Distance(place, now);
                if (way < least && IsFree(Area.At(place, size))) (best, least) = (place, way);
            }
        }
        return best;
    }

    static Vector2 Within(Vector4 reach, Vector2 place) => Vector2.Clamp(place, new(reach.X, reach.Y), new(reach.Z, reach.W));

    static void AddWithin(List<float> places, float before, float behind, float least, float most)
    {
        if (before >= least && before <= most) places.Add(before);
        if (behind >= least && behind <= most) places.Add(behind);
    }

    bool IsFree(Vector4 area)
    {
        foreach (Vector4 other in firmer)
            if (Area.Meet(area, other)) return false;
        return true;
    }

    void FindFirmer(ISign sign)
    {
        firmer.Clear();
        bool isEarlier = true;
        foreach ((ESign kind, ISign? other, Vector4 area) in Shown)
        {
            if (other == sign) isEarlier = false;
            else if (kind < sign.Kind || kind == sign.Kind && isEarlier) firmer.Add(area);
        }
    }

    void Look()
    {
        frame = Time.Frame;
        shown.Clear();
        known.RemoveAll(static sign => sign.IsGone);
        // A dictionary allows that something is taken out on the way.
        foreach ((ISign sign, Veil veil) in veils)
        {
            if (sign.IsGone) veils.Remove(sign);
            else veil.HideAbsent();
        }
        // The map is still there for a moment after its battle.
        if (BattleManager.Instance.GetModule<UnitManager>() is not { } units) return;
        if (units.GetPlayerChar() is { } hero)
        {
            Show(ESign.Hero, null, hero.Bounds);
            Show(ESign.Bar, null, hero.hpBar?.Bounds ?? default);
            Show(ESign.Bar, null, hero.SearchBarBounds);
            Show(ESign.Loss, null, hero.charObj?.hurtSign?.Bounds ?? default);
        }
        foreach (UnitState unit in units.units.Values)
        {
            if (unit is EnemyCharState { dead: false } foe) Show(ESign.Foe, null, foe.Face);
            else if (unit is PlayerCharState { isMainPlayer: false } opponent) Show(ESign.Bar, null, opponent.hpBar?.Bounds ?? default);
        }
        foreach (ISign sign in known)
            if (veils.GetValueOrDefault(sign) is not { IsFalling: true }) Show(sign.Kind, sign, sign.Bounds);
    }

    void Show(ESign kind, ISign? sign, Vector4 area)
    {
        if (!Area.IsEmpty(area)) shown.Add((kind, sign, area));
    }

    /// <summary>Falls over a sign that has to give way, and rises again.</summary>
    sealed class Veil
    {
        readonly CanvasGroup picture;
        double cameAt = double.NegativeInfinity;

        public Veil(CanvasGroup picture)
        {
            this.picture = picture;
            picture.Alpha = 0;
        }

        public bool IsFalling { get; private set; } = true;
        public bool IsHidden => picture.Alpha == 0;

        /// <summary>The sign came a moment ago and is gone already: it mustn't come yet.</summary>
        public bool Rests => IsFalling && Time.Elapsed < cameAt + Rest;

        public void Fall(bool isFalling, float part)
        {
            if (IsFalling && !isFalling) cameAt = Time.Elapsed;
            IsFalling = isFalling;
            picture.Alpha = Math.Clamp(picture.Alpha + (isFalling ? -part : part), 0, 1);
        }

        /// <summary>A sign that isn't there rises anew when it comes.</summary>
        public void HideAbsent()
        {
            if (!picture.Owner.IsActive) Fall(true, 1);
        }
    }
}
