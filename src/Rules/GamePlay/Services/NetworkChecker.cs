namespace GamePlay.Services;

/// <summary>Finds out whether this device reaches the internet at all, by asking a few large sites for their home page.</summary>
public static class NetworkChecker
{
    const int TimeoutMs = 1500;

    static readonly HttpClient Client = new(new SocketsHttpHandler { MaxAutomaticRedirections = 3 });

    /// <summary>Whom to ask, in this order. Without any site the network counts as there.</summary>
    public static string[] Sites { get; set; } = [];

    public static async Task<bool> CheckNetworkConnection()
    {
        if (Sites.Length == 0)
        {
            await MainThread.NextFrame();
            return true;
        }
        foreach (string site in Sites)
        {
            try
            {
                if (await CheckHttpUrl(site)) return true;
            }
            catch (Exception exception)
            {
                DLog.LogWarning($"连接HTTP地址 {site} 失败: {exception.Message}");
            }
        }
        return false;
    }

    /// <summary>Any answer counts, also one that says "not found".</summary>
    public static async Task<bool> CheckHttpUrl(string url)
    {
        using CancellationTokenSource abort = new(TimeoutMs);
        try
        {
            using HttpRequestMessage request = new(HttpMethod.Head, url);
            using HttpResponseMessage response = await Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, abort.Token);
            return true;
        }
        catch (OperationCanceledException)
        {
            DLog.LogWarning($"HTTP探测超时: {url}, timeoutMs={TimeoutMs}");
        }
        catch (HttpRequestException exception)
        {
            DLog.LogWarning($"HTTP探测失败: {url}, result={exception.HttpRequestError}, error={exception.Message}");
        }
        return false;
    }
}
