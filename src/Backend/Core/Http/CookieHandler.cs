using System.Net;

namespace Quelto.Norvek.Internal;

/// <summary>Keeps the backend's cookies for as long as the channel lives, and sends them back.</summary>
sealed class CookieHandler(HttpMessageHandler inner) : DelegatingHandler(inner)
{
    readonly CookieContainer _cookieContainer = new();

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        Uri address = request.RequestUri!;
        if (_cookieContainer.GetCookieHeader(address) is { Length: > 0 } cookies) request.Headers.TryAddWithoutValidation("cookie", cookies);
        HttpResponseMessage response = await base.SendAsync(request, cancellationToken).ConfigureAwait(false);
        if (response.Headers.TryGetValues("set-Cookie", out IEnumerable<string>? values))
            foreach (string value in values) Keep(address, value);
        return response;
    }

    /// <summary>A cookie that can't be read is no reason to lose the answer it came with.</summary>
    void Keep(Uri address, string value)
    {
        try { _cookieContainer.SetCookies(address, value); }
        catch (CookieException) { NorvekLogger.Server.Warn("The server has set a cookie that can't be read."); }
    }
}
