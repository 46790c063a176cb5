namespace GamePlay.Battle;

/// <summary>What one has to read in a fight. Each kind gives way to all that stand before it here.</summary>
public enum ESign
{
    /// <summary>The player's hero, with all that he drives.</summary>
    Hero,

    /// <summary>How the hero is, how far he has come with what he does, and what he is told over his head; how his boss is.</summary>
    Bar,

    /// <summary>What the radio says: as wide as the screen.</summary>
    Radio,

    /// <summary>What a door or a ladder costs.</summary>
    Price,

    /// <summary>What a lesson says about a thing, until it is done.</summary>
    Hint,

    /// <summary>The arrow at a thing of which a lesson speaks.</summary>
    Mark,

    /// <summary>Words that stay for a moment.</summary>
    Notice,

    /// <summary>What somebody calls.</summary>
    Speech,

    /// <summary>The face of a boss or an elite.</summary>
    Foe,

    /// <summary>What stands at the edges of the screen.</summary>
    Control,

    /// <summary>Points at what is out of sight.</summary>
    Arrow,

    /// <summary>What the hero has just lost. Only the numbers of hits keep away from it.</summary>
    Loss,
}

/// <summary>Something that has to be read in a fight. It says how large it is; where it can lie, <see cref="Signs"/> knows.</summary>
public interface ISign
{
    ESign Kind { get; }

    /// <summary>What the sign covers of the map now, as left, bottom, right, top. Empty as long as it doesn't show.</summary>
    Vector4 Bounds { get; }

    /// <summary>The sign's picture, which fades when the sign has to give way. Null when the sign only says which place is taken.</summary>
    SceneObject? Picture => null;

    /// <summary>The sign never shows again, and mustn't stay in memory.</summary>
    bool IsGone => this is EngineObject thing && !thing.Exists();
}
