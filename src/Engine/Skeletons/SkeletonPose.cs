using System.Numerics;

namespace Engine.Skeletons;

/// <summary>How one skeleton stands at the moment: where its bones are and what its slots show.</summary>
public sealed class SkeletonPose
{
    readonly Matrix3x2[] bones;
    readonly Vector2[] tips;
    readonly Attachment?[] worn, shown;
    readonly Vector2 aimFrom;
    readonly float aimAtRest;

    /// <summary>0 until it is known where the aim rests, and without an aim: the first bone has nothing to aim with.</summary>
    readonly int aimBone;

    internal SkeletonPose(SkeletonData data)
    {
        Data = data;
        Rest = new BonePose[data.Bones.Length];
        Now = new BonePose[data.Bones.Length];
        bones = new Matrix3x2[data.Bones.Length];
        tips = new Vector2[data.Bones.Length];
        worn = new Attachment?[data.Slots.Length];
        shown = new Attachment?[data.Slots.Length];
        Reset();
        Solve(Matrix3x2.Identity, 0);
        if (data.Aim is not { } aim) return;
        aimFrom = bones[aim.Bone].Translation;
        aimAtRest = AngleOf(bones[aim.Target].Translation - aimFrom);
        aimBone = aim.Bone;
    }

    public SkeletonData Data { get; }

    /// <summary>Where the bones are without animations. Code that moves a bone moves it here.</summary>
    internal BonePose[] Rest { get; }

    internal BonePose[] Now { get; }

    /// <summary>From a bone's space to the skeleton's.</summary>
    public ref readonly Matrix3x2 this[int bone] => ref bones[bone];

    /// <summary>Bones and slots as the rig has them.</summary>
    public void Reset()
    {
        for (int i = 0; i < Rest.Length; i++) Now[i] = Rest[i] = Data.Bones[i].Setup;
        for (int i = 0; i < worn.Length; i++) shown[i] = worn[i] = null;
        if (Data.DefaultSkin != null) Wear(Data.DefaultSkin);
    }

    /// <summary>Puts a skin's pictures into their slots; the other slots keep theirs.</summary>
    public void Wear(Skin skin)
    {
        foreach (SkinEntry entry in skin.Entries)
            if (entry.Attachment is PictureAttachment) SetAttachment(entry.Slot, entry.Attachment);
    }

    /// <summary>The attachment that a slot shows now.</summary>
    public Attachment? GetAttachment(int slot) => shown[slot];

    /// <summary>Gives a slot its attachment. Animations can still hide it, or show another one of the same skin.</summary>
    public void SetAttachment(int slot, Attachment? attachment) => shown[slot] = worn[slot] = attachment;

    /// <summary>Shows another picture in the place and under the name of one of the slot's own, on this skeleton alone.</summary>
    public void Replace(int slot, PictureAttachment original, Engine.Drawing.Sprite sprite)
    {
        Skin own = new("own");
        foreach (SkinEntry entry in original.Skin?.Entries ?? [])
            if (entry.Slot == slot && entry.Attachment != null) own.Set(slot, entry.Attachment);
        PictureAttachment picture = original.With(sprite);
        picture.Skin = own;
        own.Set(slot, picture);
        SetAttachment(slot, picture);
    }

    /// <summary>Turns a bone; it stays so until told otherwise, unless an animation moves it.</summary>
    public void SetAngle(int bone, float angle) => Now[bone].Angle = Rest[bone].Angle = angle;

    public void SetPosition(int bone, Vector2 position) => Now[bone].Position = Rest[bone].Position = position;

    /// <summary>Back to rest, for the animations of the next frame.</summary>
    internal void Relax()
    {
        Rest.CopyTo(Now, 0);
        worn.CopyTo(shown, 0);
    }

    /// <summary>An attachment of a slot by name: from the skin that the slot wears, else from the default one.</summary>
    public Attachment? FindAttachment(int slot, string name) => worn[slot]?.Skin?.Find(slot, name) ?? Data.DefaultSkin?.Find(slot, name);

    /// <summary>For animations: what the slot shows until the next frame.</summary>
    internal void Show(int slot, string? attachment) => shown[slot] = attachment == null ? null : FindAttachment(slot, attachment);

    /// <summary>Places all bones in the skeleton's space.</summary>
    /// <param name="toWorld">From there to the world, where trailing bones trail.</param>
    /// <param name="seconds">The time that has passed for them; below 0 they begin at rest.</param>
    internal void Solve(in Matrix3x2 toWorld, float seconds)
    {
        float aimed = aimBone > 0 ? Aimed(Data.Aim!) : 0;
        for (int i = 0; i < bones.Length; i++)
        {
            BoneData bone = Data.Bones[i];
            BonePose own = Now[i] with { Angle = Now[i].Angle + aimed * bone.AimShare };
            if (bone.Parent < 0) bones[i] = own.ToMatrix();
            else if (i == aimBone) bones[i] = Upright(own with { Position = own.Position + Raised(aimed) }, bones[bone.Parent]);
            else bones[i] = own.ToMatrix() * bones[bone.Parent];
            if (bone.Late > 0) Trail(i, bone, toWorld, seconds);
        }
        foreach (LegData leg in Data.Legs) Bend(leg);
    }

    /// <summary>How far code has turned the aim from where it rests.</summary>
    float Aimed(AimData aim)
    {
        float turned = Now[aim.Dir].Angle - Data.Bones[aim.Dir].Setup.Angle;
        float moved = AngleOf(Now[aim.Target].Position - aimFrom) - aimAtRest;
        return MathF.IEEERemainder(turned + moved, 360);
    }

    /// <summary>How far an upward aim moves its bone.</summary>
    Vector2 Raised(float aimed) => Data.Aim!.Up * MathF.Max(-MathF.Sin(aimed * (MathF.PI / 180)), 0);

    /// <summary>A bone that goes where its parent goes, but doesn't lean with it.</summary>
    static Matrix3x2 Upright(in BonePose own, in Matrix3x2 parent) =>
        (own with { Position = Vector2.Transform(own.Position, parent), Scale = own.Scale * SizeOf(parent) }).ToMatrix();

    /// <summary>Lets the bone's end come late: it turns towards where the end still is.</summary>
    void Trail(int index, BoneData bone, in Matrix3x2 toWorld, float seconds)
    {
        Matrix3x2 full = bones[index] * toWorld;
        Vector2 start = full.Translation, end = Vector2.Transform(bone.Tip, full);
        ref Vector2 tip = ref tips[index];
        if (seconds < 0) tip = end;
        Vector2 behind = (tip - end) * MathF.Exp(-MathF.Max(seconds, 0) / bone.Late);
        float length = Vector2.Distance(start, end), far = behind.Length();
        if (far > length) behind *= length / far;
        tip = end + behind;
        if (behind == Vector2.Zero || !Matrix3x2.Invert(toWorld, out Matrix3x2 back)) return;
        Vector2 wanted = Vector2.TransformNormal(tip - start, back), drawn = Vector2.TransformNormal(end - start, back);
        Matrix3x2 turn = Matrix3x2.CreateRotation(MathF.Atan2(wanted.Y, wanted.X) - MathF.Atan2(drawn.Y, drawn.X), bones[index].Translation);
        bones[index] *= turn;
    }

    /// <summary>Bends a leg forwards so that it ends at its foot, and stretches it when the foot is out of reach.</summary>
    void Bend(LegData leg)
    {
        float size = SizeOf(bones[leg.Upper]);
        // Whoever has shrunk to nothing has no legs to bend.
        if (size == 0) return;
        Vector2 hip = bones[leg.Upper].Translation, way = bones[leg.Foot].Translation - hip;
        float reach = (leg.UpperLength + leg.LowerLength) * size, distance = MathF.Max(way.Length(), MathF.Abs(leg.UpperLength - leg.LowerLength) * size);
        float stretch = MathF.Max(distance / reach, 1);
        float upper = leg.UpperLength * size * stretch, lower = leg.LowerLength * size * stretch;
        float cosine = distance > 0 ? (upper * upper + distance * distance - lower * lower) / (2 * upper * distance) : 0;
        float angle = MathF.Atan2(way.Y, way.X) - MathF.Acos(Math.Clamp(cosine, -1, 1));
        Vector2 knee = hip + upper * new Vector2(MathF.Cos(angle), MathF.Sin(angle)), shin = bones[leg.Foot].Translation - knee;
        bones[leg.Upper] = Limb(hip, angle, size, stretch);
        bones[leg.Lower] = Limb(knee, MathF.Atan2(shin.Y, shin.X), size, stretch);
    }

    /// <summary>A limb that hangs straight down at rest.</summary>
    static Matrix3x2 Limb(Vector2 from, float angle, float size, float stretch) =>
        Matrix3x2.CreateScale(size, size * stretch) * Matrix3x2.CreateRotation(angle + MathF.PI / 2) * Matrix3x2.CreateTranslation(from);

    static float SizeOf(in Matrix3x2 bone) => new Vector2(bone.M11, bone.M12).Length();

    static float AngleOf(Vector2 way) => MathF.Atan2(way.Y, way.X) * (180 / MathF.PI);
}
