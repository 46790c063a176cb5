namespace Playthrough;

/// <summary>Something that holds for everybody of a kind, told by what whoever breaks it does.</summary>
/// <param name="Breach">What the player sees then: "runs on the spot".</param>
/// <param name="Patience">Battle seconds for which it may last.</param>
/// <param name="IsBroken">It isn't so in this frame.</param>
/// <param name="Within">He gets no further than this meanwhile; whoever does begins anew.</param>
/// <param name="Excuse">Asked last, for what takes long to find out.</param>
sealed record Statement(string Breach, float Patience, Func<Seen, bool> IsBroken, float Within = float.PositiveInfinity, Func<Seen, bool>? Excuse = null);
