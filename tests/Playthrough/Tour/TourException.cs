namespace Playthrough;

/// <summary>A visitor didn't find what he looked for.</summary>
sealed class TourException(string note) : Exception(note);
