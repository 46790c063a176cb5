namespace Playthrough;

/// <summary>What somebody plays with.</summary>
enum Tools { Both, Keys, Mouse }
