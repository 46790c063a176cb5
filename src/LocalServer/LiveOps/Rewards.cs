namespace LocalServer.LiveOps;

/// <summary>The game's names for what can be won: its kinds of money.</summary>
static class Rewards
{
    public const string Gold = "2", Power = "5", Gems = "6", WeaponPieces = "1001", RandomGem = "2002", BetterRandomGem = "2003";
}
