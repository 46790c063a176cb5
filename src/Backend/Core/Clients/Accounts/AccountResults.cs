namespace Quelto.Norvek;

public class MergeAccountResult
{
    /// <summary>The account that remains.</summary>
    public Account? Account { get; set; }
}

public class DeleteAccountResult
{
    public bool Success { get; set; }
}

public class UnlinkDeviceResult
{
    public UnlinkDeviceStatus Status { get; set; }
}

public enum UnlinkDeviceStatus
{
    Failure, Success,

    /// <summary>The account has no such device.</summary>
    FailureIdNotFound,

    /// <summary>Without the device nobody could sign in any more.</summary>
    FailureOnlyLoginMethod,
}
