namespace Quelto.Norvek.Services;

/// <summary>What the backend keeps of a sign-in: all that belong to one group write the same.</summary>
public enum AuthIdentityGroup { Google, Apple, GameCenter, Email }
