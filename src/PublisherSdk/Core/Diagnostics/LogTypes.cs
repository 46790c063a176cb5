namespace Quelto.Plimsa.Core.Diagnostics;

public enum LogVerbosity { Debug, Info, Warning, Error }

/// <summary>Where lines may go: to this device, or away from it.</summary>
[Flags]
public enum LogChannelType { None = 0, Local = 1, Remote = 2, All = 3 }
