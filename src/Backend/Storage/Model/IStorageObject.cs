namespace Quelto.Norvek.Storage;

/// <summary>A record that the cloud storage keeps, on the device and on the backend.</summary>
public interface IStorageObject
{
    /// <summary>Default content that was never written to the backend: the sequence is 1.</summary>
    bool IsDefault { get; }

    /// <summary>Another player has signed in, or the record was deleted: whoever still holds the object has to load a new one.</summary>
    bool IsDeleted { get; }
    void SetAsDeleted();

    /// <summary>Counts the writes to the backend; 0 until storage has had the object in hand.</summary>
    long Sequence { get; set; }

    /// <summary>The installation that saved the object last.</summary>
    string? InstallationId { get; set; }

    /// <summary>The content hash of the version that device and backend last agreed on.</summary>
    string? AncestorHash { get; set; }

    /// <summary>Called when the object has been made or loaded. A new one gives itself what a new player has.</summary>
    void OnLoaded();
    void OnBeforeSave();
}
