namespace Boot.Patch;

/// <summary>Where the content server keeps the files for this kind of device.</summary>
public static class HostServerConfig
{
    /// <summary>
    /// The content's number, to be raised with any change that keeps older programs from playing it: they go on with what lies below their own
    /// number.
    /// </summary>
    const string Version = "2";

    static readonly HttpClient Client = new() { Timeout = Timeout.InfiniteTimeSpan };

    /// <summary>The server's own address.</summary>
    public static string Address { get; set; } = "";

    public static string GetConfig() => $"{Address}/CDN/{Platform}/{Version}";

    public static async Task<Stream> OpenAsync(string file, CancellationToken stop) => await Client.GetStreamAsync($"{GetConfig()}/{file}", stop);

    static string Platform => OperatingSystem.IsAndroid() ? "Android" : OperatingSystem.IsIOS() ? "IPhone" : OperatingSystem.IsBrowser() ? "WebGL" : "PC";
}
