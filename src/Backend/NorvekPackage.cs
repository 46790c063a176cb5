using Quelto.Norvek.Services;

namespace Quelto.Norvek;

/// <summary>The game's way to the backend.</summary>
public static class NorvekPackage
{
    /// <summary>The player's account at the backend; null without one.</summary>
    public static IAccountService? AccountService => null;
}
