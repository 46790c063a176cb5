using ConfigData;
using Engine.Animation;
using Engine.Assets;
using Engine.Desktop;
using Engine.Drawing;
using Engine.Physics;
using Engine.Skeletons;
using Engine.Templates;
using GamePlay.Battle;
using Text = Engine.UI.Text;

namespace Game.Tests.Battle;

/// <summary>
/// Draws everybody and everything that moves in a battle. Each has a sheet, with a row for each of his movements: eight moments of it,
/// which look left and right in turn, on the floor on which he stands.
/// </summary>
sealed class FigureAlbum : IDisposable
{
    const string WithColliders = "colliders";
    const int Moments = 8, MostRows = 8;
    const float Scale = 1.08f;

    /// <summary>Far from the battle that goes on meanwhile.</summary>
    static readonly Vector2 Studio = new(5000, 5000);

    readonly string folder;
    readonly bool hasColliders;
    readonly UnitWorld world;
    readonly Camera camera;

    FigureAlbum(string folder, bool hasColliders)
    {
        (this.folder, this.hasColliders) = (folder, hasColliders);
        GameRun.MakeHost = static (data, content) => new PictureHost(data, content, Scale);
        world = new("3:4");
        camera = new SceneObject("camera").Add<Camera>();
        (camera.Order, camera.Background) = (1000, new(0.55f, 0.5f, 0.62f));
    }

    /// <param name="folder">Where the sheets go.</param>
    /// <param name="names">Only figures whose names begin like one of these; "colliders" shows what can be hit and touched, too.</param>
    public static void Fill(string folder, string[] names)
    {
        Directory.CreateDirectory(folder);
        string[] wanted = [.. names.Where(name => name != WithColliders)];
        using FigureAlbum album = new(folder, names.Length > wanted.Length);
        int count = 0;
        foreach ((string name, Func<SceneObject> make) in Figures())
        {
            if (wanted.Length > 0 && !wanted.Any(name.StartsWith)) continue;
            album.Draw(name, make);
            count++;
        }
        Console.WriteLine($"{count} figures in {folder}");
        foreach (string error in album.world.Errors) Console.WriteLine(error);
    }

    public void Dispose() => world.Dispose();

    static IEnumerable<(string Name, Func<SceneObject> Make)> Figures()
    {
        foreach (Character.Data row in Character.Keys.Select(id => Character.Get(id)!).Where(row => row.Prefab != null))
        {
            if (!row.HasSkin) yield return ($"{row.Id} {KindOf(row.Prefab!)}", () => MakeCharacter(row.Id));
            else
            {
                foreach (int suit in SkinSuit.Keys) yield return ($"{row.Id} suit {suit}", () => MakeCharacter(row.Id, suit));
                yield return ($"{row.Id} lantern", () => MakeCharacter(row.Id, lantern: true));
                foreach (int gun in WeaponSkin.Keys.Where(id => WeaponSkin.Get(id)!.WeaponId == (int)EWeaponType.MACHINE_GUN))
                    yield return ($"{row.Id} gun {gun}", () => MakeCharacter(row.Id, gun: gun));
            }
        }
        foreach (Survivor.Data row in Survivor.Keys.Select(id => Survivor.Get(id)!)) yield return ($"survivor {row.ID} {KindOf(row.Prefab!)}", () => Make(row.Prefab!));
        foreach (Vehicle.Data row in Vehicle.Keys.Select(id => Vehicle.Get(id)!))
        {
            yield return ($"vehicle {row.ID} empty", () => MakeVehicle(row));
            foreach (int driver in new[] { 1001, 3005 }) yield return ($"vehicle {row.ID} driven by {driver}", () => MakeDriven(row, driver));
        }
    }

    /// <summary>The name of its skeleton, or of its animation.</summary>
    static string KindOf(string prefab)
    {
        SceneObject one = Make(prefab);
        string kind = one.GetBelow<SkeletonRenderer>()?.Data?.Name ?? one.GetBelow<Animator>()?.Animation?.Name ?? "";
        one.Destroy();
        return kind;
    }

    static SceneObject Make(string prefab) => ((Template)AssetLoader.Default!.Load(prefab).Asset!).Instantiate();

    static SceneObject MakeCharacter(int id, int suit = 1, int gun = (int)EWeaponType.MACHINE_GUN, bool lantern = false)
    {
        Character.Data row = Character.Get(id)!;
        SceneObject figure = Make(row.Prefab!);
        figure.LocalScale = new(row.Scale);
        CharObj body = figure.Get<CharObj>()!;
        body.hpBar?.Owner.SetActive(false);
        if (figure.Get<Body>() is { } weight) weight.Type = BodyType.Kinematic;
        if (row.HasSkin) body.Dress(suit, gun, lantern);
        return figure;
    }

    /// <summary>Looks left, as all figures do at first.</summary>
    static SceneObject MakeVehicle(Vehicle.Data row)
    {
        VehicleObj vehicle = Make(row.Prefab!).Get<VehicleObj>()!;
        vehicle.SetMoveDir(-Vector2.UnitX);
        vehicle.OnEndMove();
        return vehicle.Owner;
    }

    static SceneObject MakeDriven(Vehicle.Data row, int driver)
    {
        VehicleObj vehicle = MakeVehicle(row).Get<VehicleObj>()!;
        SceneObject figure = MakeCharacter(driver);
        figure.SetParent(vehicle.transStandPoint, false);
        SkeletonRenderer skeleton = figure.Get<CharObj>()!.spineAnim!;
        skeleton.Play(0, skeleton.Data!.Animations.Last(one => one.Name.StartsWith("idle")).Name, true);
        return vehicle.Owner;
    }

    static (SkeletonRenderer? Skeleton, Animator? Animator) MoverOf(SceneObject figure) =>
        figure.Get<VehicleObj>() is { } vehicle ? (null, vehicle.animator)
        : figure.Get<CharObj>() is { } body ? (body.spineAnim, body.animator)
        : (figure.Get<SkeletonRenderer>(), null);

    void Draw(string name, Func<SceneObject> make)
    {
        SceneObject model = make();
        (SkeletonRenderer? skeleton, Animator? animator) = MoverOf(model);
        string[] movements = [.. skeleton?.Data?.Animations.Select(one => one.Name) ?? animator?.Animation?.States.Select(one => one.Name) ?? []];
        // What never moves has nothing to show here.
        Vector4 rest = movements.Length > 0 ? Measure(movements[0], 0) : default;
        // Whoever leaps out of the picture does so behind those above.
        float far = 1.3f * MathF.Max(rest.Z - rest.X, rest.W - rest.Y);
        for (int page = 0; page * MostRows < movements.Length; page++)
        {
            string[] shown = movements[(page * MostRows)..Math.Min(movements.Length, (page + 1) * MostRows)];
            Vector4 bounds = rest;
            foreach (string movement in shown)
            {
                for (int moment = 0; moment < Moments; moment++)
                {
                    Vector4 now = Measure(movement, moment);
                    bounds = new(MathF.Min(bounds.X, MathF.Max(now.X, -far)), MathF.Min(bounds.Y, MathF.Max(now.Y, rest.Y - 0.5f)),
                        MathF.Max(bounds.Z, MathF.Min(now.Z, far)), MathF.Max(bounds.W, MathF.Min(now.W, far)));
                }
            }
            // Flyers have their middle where others have their feet.
            bool stands = rest.Y > -0.1f * rest.W;
            if (stands) bounds.Y = MathF.Min(bounds.Y, 0);
            Draw(page == 0 ? name : $"{name} {page + 1}", make, shown, bounds, stands);
        }
        model.Destroy();

        Vector4 Measure(string movement, int moment)
        {
            Hold(model, movement, moment);
            return BoundsOf(model) - new Vector4(model.Position, model.Position.X, model.Position.Y);
        }
    }

    void Draw(string name, Func<SceneObject> make, string[] movements, Vector4 bounds, bool stands)
    {
        Vector2 cell = new(MathF.Max(-bounds.X, bounds.Z) * 2 + 0.2f, bounds.W - bounds.Y + 0.1f);
        // Room for the movement's name.
        cell.Y += 0.03f * MathF.Max(cell.Y * movements.Length, cell.X * Moments / camera.Aspect);
        SceneObject sheet = new("sheet") { Position = Studio };
        camera.Size = MathF.Max(cell.Y * movements.Length, cell.X * Moments / camera.Aspect) / 2;
        camera.Owner.Position = Studio + new Vector2(cell.X * Moments, -cell.Y * movements.Length) / 2;
        for (int row = 0; row < movements.Length; row++)
        {
            float floor = -cell.Y * (row + 1) - bounds.Y + 0.1f;
            if (stands) Fill(sheet, new(cell.X * Moments / 2, floor - 0.06f), new(cell.X * Moments, 0.12f), new(0.11f, 0.07f, 0.21f));
            Text label = new SceneObject("label", sheet) { LocalPosition = new(cell.X * Moments / 2, -cell.Y * row - 0.02f * camera.Size) }.Add<Text>();
            (label.Content, label.Size) = (row == 0 ? $"{name}: {movements[row]}" : movements[row], 1.6f * camera.Size);
            for (int moment = 0; moment < Moments; moment++)
            {
                SceneObject place = new("cell", sheet) { LocalPosition = new(cell.X * (moment + 0.5f), floor) };
                place.Add<SortingGroup>().Order = movements.Length - row;
                Pose(make(), place, movements[row], moment);
            }
        }
        // Scarves and chains come to rest.
        world.Host.Run(0.5);
        Save($"{name}.png", cell.Y * movements.Length / camera.Size / 2);
        sheet.Destroy();
        world.Host.Frame();
    }

    /// <param name="file">The picture's name.</param>
    /// <param name="share">The part of its height that shows something, in the middle.</param>
    void Save(string file, float share)
    {
        byte[] pixels = ((PictureHost)world.Host).Draw();
        int width = (int)(Screen.Width * Scale), height = pixels.Length / width / 4, shown = Math.Min(height, (int)(height * share)), above = (height - shown) / 2;
        Pixels.SavePng(Path.Combine(folder, file), width, shown, pixels[(above * width * 4)..((above + shown) * width * 4)]);
    }

    void Pose(SceneObject figure, SceneObject cell, string movement, int moment)
    {
        cell.LocalScale = new(moment % 2 == 0 ? 1 : -1, 1);
        figure.SetParent(cell, false);
        figure.LocalPosition = Vector2.Zero;
        Hold(figure, movement, moment);
        if (!hasColliders) return;
        List<BoxCollider> boxes = [];
        figure.GetAllBelow(boxes, true);
        foreach (BoxCollider box in boxes.Where(box => box.Owner.Layer != Layers.Number("ColliderCheck")))
            Fill(figure, figure.ToLocal(box.Owner.FromLocal(box.Offset)), box.Size, box.IsTrigger ? new(0.2f, 0.6f, 1, 0.3f) : new(1, 0.2f, 0.3f, 0.3f), 100);
    }

    /// <summary>Stops a figure in a moment of a movement.</summary>
    static void Hold(SceneObject figure, string movement, int moment)
    {
        float share = moment / (Moments - 1f);
        (SkeletonRenderer? skeleton, Animator? animator) = MoverOf(figure);
        if (skeleton != null)
        {
            TrackEntry play = skeleton.Play(0, movement);
            (play.Speed, play.Time, play.Mix) = (0, share * play.Animation!.Length, 0);
        }
        else
        {
            animator!.Play(movement, share * 0.99f);
            animator.Speed = 0;
        }
    }

    static void Fill(SceneObject parent, Vector2 middle, Vector2 size, Color color, int order = 0)
    {
        SpriteRenderer area = new SceneObject("area", parent) { LocalPosition = middle }.Add<SpriteRenderer>();
        (area.Sprite, area.Size, area.Color, area.Order) = (Sprite.White, size, color, order);
    }

    static Vector4 BoundsOf(SceneObject figure)
    {
        List<Renderer> shown = [];
        figure.GetAllBelow(shown);
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (Renderer one in shown)
        {
            if (one is SpriteRenderer { Sprite: not null } sprite) Include(new(sprite.WorldBounds.X, sprite.WorldBounds.Y), new(sprite.WorldBounds.Z, sprite.WorldBounds.W));
            else if (one is SkeletonRenderer skeleton)
            {
                (Vector2 low, Vector2 high) = skeleton.FindBounds();
                Include(one.Owner.FromLocal(low), one.Owner.FromLocal(high));
            }
        }
        return new(min, max.X, max.Y);

        void Include(Vector2 low, Vector2 high) => (min, max) = (Vector2.Min(min, low), Vector2.Max(max, high));
    }
}
