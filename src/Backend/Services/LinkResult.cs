namespace Quelto.Norvek;

/// <summary>How linking another sign-in to the account went.</summary>
public enum LinkResult { Success, Fail, Cancel, AnotherAccountAlreadyExists }
