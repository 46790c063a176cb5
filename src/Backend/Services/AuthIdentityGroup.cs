namespace Quelto.Norvek.Services;

/// <summary>
/// The places that an account has at the backend for ways to sign in. Several ways can share one: an e-mail address is the same with a password and with a
/// code.
/// </summary>
public enum AuthIdentityGroup { Google, Apple, GameCenter, Email }
