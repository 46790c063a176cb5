using System.Net;

namespace GamePlay.Services;

/// <summary>
/// Finds out whether this device reaches the internet at all, by asking a few large sites for their home page, or whether it reaches one server.
/// </summary>
public static class NetworkChecker
{
    const int TimeoutMs = 1500, SlowestMs = 10_000;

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
            await Ask(url, abort.Token);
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

    /// <summary>
    /// For a server that is asked again and again: nobody is warned each time, and on a slow line its answer may take long. Whoever stands before
    /// it says so when it is gone.
    /// </summary>
    public static async Task<bool> IsThere(string server)
    {
        using CancellationTokenSource abort = new(SlowestMs);
        try
        {
            return await Ask(server, abort.Token) is not (HttpStatusCode.BadGateway or HttpStatusCode.ServiceUnavailable or HttpStatusCode.GatewayTimeout);
        }
        // Should the address be wrong, whoever calls the server tells of it.
        catch (Exception) { return false; }
    }

    static async Task<HttpStatusCode> Ask(string url, CancellationToken end)
    {
        // Some servers speak nothing older on a safe line.
        using HttpRequestMessage request = new(HttpMethod.Head, url) { Version = HttpVersion.Version20 };
        using HttpResponseMessage response = await Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, end);
        return response.StatusCode;
    }
}
