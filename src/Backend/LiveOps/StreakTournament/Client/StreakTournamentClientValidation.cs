/*
 * Stops requests without a usable container id: null, empty or blank throws, and others come back
 * unchanged.
 */
namespace Quelto.Norvek.StreakTournament.Internal;

static class StreakTournamentClientValidation
{
    public static string RequireContainerId(string? containerId, string paramName) => string.IsNullOrWhiteSpace(containerId)
        ? throw new ArgumentException("Container id must be non-null and non-empty.", paramName)
        : containerId;
}
