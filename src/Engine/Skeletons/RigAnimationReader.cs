/*
 * Turns the JSON of each animation into a SkeletonAnimation. RigReader calls Read for one after
 * another, in file order, and hands in its finished lists of bone and slot names, whose indexes
 * the keys use. Read fills a Draft, keeps it under its name so that a later animation can start
 * from a copy, and then finishes it. Unknown names, bad times and bad eases are reported, and
 * reading goes on.
 */
using System.Globalization;
using System.Text.Json;
using Engine.Animation;

namespace Engine.Skeletons;

/// <summary>
/// Reads the animations of a rig: key poses by their time, each with the parts that it moves. One that is "like" another has the same keys,
/// but for the parts that it moves itself.
/// </summary>
sealed class RigAnimationReader(List<string> bones, List<string> slots, Action<string, string> report)
{
    readonly Dictionary<string, Draft> drafts = [];

    /// <summary>
    /// What is kept is the draft, not the finished animation: a later "like" needs lists that it
    /// can still change.
    /// </summary>
    public SkeletonAnimation Read(JsonProperty source) => (drafts[source.Name] = ReadDraft(source.Name, source.Value)).Finish(source.Name);

    Draft ReadDraft(string name, JsonElement from)
    {
        Draft draft = new();
        if (from.TryGetProperty("like", out JsonElement like))
        {
            // An object after "like" is a base that only this animation uses, so it is read here
            // and not kept in drafts. A name must belong to an animation already read; otherwise
            // the draft stays empty and the other parts are still read.
            if (like.ValueKind == JsonValueKind.Object) draft = ReadDraft(name, like);
            else if (drafts.TryGetValue(like.GetString()!, out Draft? other)) draft = other.Copy();
            else report(like.GetString()!, $"{name} is like '{like}', which doesn't stand before it");
        }
        // Read before the loop because ReadPose checks times against it, and "keys" may stand
        // before "length". Without one of its own, an animation has its base's length, or 0.
        if (from.TryGetProperty("length", out JsonElement length)) draft.Length = length.GetSingle();
        // Holds pairs of bone and channel and also bare slot numbers. Boxed values are equal only
        // when type and value are, so slot 3 never meets a pair with bone 3.
        HashSet<object> replaced = [];
        foreach (JsonProperty part in from.EnumerateObject())
        {
            switch (part.Name)
            {
                case "like" or "length": break;
                case "loop": draft.Loops = part.Value.GetBoolean(); break;
                case "mix": draft.Mix = part.Value.GetSingle(); break;
                case "events": draft.Events = [.. part.Value.EnumerateArray().Select(one => (one[0].GetSingle(), one[1].GetString()!))]; break;
                case "keys":
                    foreach (JsonProperty pose in part.Value.EnumerateObject()) ReadPose(pose, draft, replaced);
                    break;
                default: report(part.Name, $"an animation has no part '{part.Name}'"); break;
            }
        }
        // This covers inherited events too: one at 0.8 is reported when this animation shortens
        // the length to 0.5. It stays in the list all the same.
        foreach ((float at, string told) in draft.Events)
            if (at > draft.Length) report(told, $"{name} has ended when its event '{told}' would come");
        return draft;
    }

    void ReadPose(JsonProperty pose, Draft draft, HashSet<object> replaced)
    {
        if (!float.TryParse(pose.Name, CultureInfo.InvariantCulture, out float time) || time < 0 || time > draft.Length)
        {
            report(pose.Name, $"'{pose.Name}' is no time between 0 and the length of {draft.Length}");
            return;
        }
        // Looked up first, since it may stand anywhere in the pose. A part's own "ease" goes
        // before it.
        Ease ease = pose.Value.TryGetProperty("ease", out JsonElement common) ? ReadEase(common) : Ease.Smooth;
        foreach (JsonProperty part in pose.Value.EnumerateObject())
        {
            if (part.Name == "ease") continue;
            int bone = bones.IndexOf(part.Name);
            // A bare number is short for an angle. The sign turns clockwise into
            // counter-clockwise: 30 is kept as -30, which Apply adds to the angle at rest.
            if (bone < 0) report(part.Name, $"there is no bone '{part.Name}'");
            else if (part.Value.ValueKind == JsonValueKind.Number) Add(bone, BoneChannel.Angle, -part.Value.GetSingle(), ease);
            else ReadPart(part, bone, part.Value.TryGetProperty("ease", out JsonElement own) ? ReadEase(own) : ease);
        }

        void Add(int bone, BoneChannel channel, float value, Ease ease)
        {
            // Only the first key of a channel drops the inherited ones. If this animation has
            // angles at 0 and 0.5, the base's angles go at the first and nothing goes at the
            // second, while the base's X keys stay.
            if (replaced.Add((bone, channel))) draft.Bones.Remove((bone, channel));
            if (!draft.Bones.TryGetValue((bone, channel), out List<CurveKey>? keys)) draft.Bones[(bone, channel)] = keys = [];
            keys.Add(new(time, value, ease));
        }

        void ReadPart(JsonProperty part, int bone, Ease ease)
        {
            foreach (JsonProperty value in part.Value.EnumerateObject())
            {
                switch (value.Name)
                {
                    case "ease": break;
                    case "x": Add(bone, BoneChannel.X, RigReader.Pixels(value.Value.GetSingle()), ease); break;
                    case "y": Add(bone, BoneChannel.Y, -RigReader.Pixels(value.Value.GetSingle()), ease); break;
                    case "a": Add(bone, BoneChannel.Angle, -value.Value.GetSingle(), ease); break;
                    case "sx": Add(bone, BoneChannel.ScaleX, value.Value.GetSingle(), ease); break;
                    case "sy": Add(bone, BoneChannel.ScaleY, value.Value.GetSingle(), ease); break;
                    case "show": AddPicture(part.Name, value.Value.GetString()); break;
                    default: report(value.Name, $"a key has no value '{value.Name}'"); break;
                }
            }
        }

        void AddPicture(string name, string? attachment)
        {
            // "show" stands among the values of a bone, so the word must name both a bone and a
            // slot. A JSON null as attachment means that the slot shows none.
            int slot = slots.IndexOf(name);
            if (slot < 0) report(name, $"there is no slot '{name}'");
            if (replaced.Add(slot)) draft.Slots.RemoveAll(key => key.Slot == slot);
            draft.Slots.Add(new(slot, time, attachment));
        }
    }

    Ease ReadEase(JsonElement name)
    {
        // Upper and lower case count the same. An unknown ease doesn't cost the key, which goes on
        // with Smooth.
        if (Enum.TryParse(name.GetString(), true, out Ease ease)) return ease;
        report(name.GetString()!, $"'{name}' is no ease; there are {string.Join(", ", Enum.GetNames<Ease>())}");
        return Ease.Smooth;
    }

    /// <summary>An animation while it is read.</summary>
    sealed class Draft
    {
        public float Length;
        public bool Loops;
        public float? Mix;
        public List<(float At, string Name)> Events = [];
        public Dictionary<(int Bone, BoneChannel Channel), List<CurveKey>> Bones = [];
        public List<SlotKey> Slots = [];

        /// <summary>
        /// Key lists and slots are copied because reading adds to them and removes from them, which
        /// would otherwise change the base. The events can be shared: "events" puts a new list in
        /// place of the old.
        /// </summary>
        public Draft Copy() => new()
        {
            Length = Length,
            Loops = Loops,
            Mix = Mix,
            Events = Events,
            Bones = Bones.ToDictionary(one => one.Key, one => one.Value.ToList()),
            Slots = [.. Slots],
        };

        public SkeletonAnimation Finish(string name) => new(
            name, Length,
            Bones.Select(one => new BoneTrack(one.Key.Bone, one.Key.Channel, Loops ? Curve.Loop(InTime(one.Value), Length) : new(InTime(one.Value)))),
            Slots,
            Events)
        { Mix = Mix };

        /// <summary>
        /// Poses may stand in any order in the file, so keys are sorted here. Slots and events are
        /// sorted by SkeletonAnimation itself.
        /// </summary>
        static CurveKey[] InTime(List<CurveKey> keys) => [.. keys.OrderBy(key => key.Time)];
    }
}
