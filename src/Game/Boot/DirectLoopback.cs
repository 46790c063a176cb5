using System.Net;

namespace Boot;

/// <summary>The proxy that the machine is set up with, but not for servers on this machine: there it would look for them on its own.</summary>
public sealed class DirectLoopback(IWebProxy others) : IWebProxy
{
    public ICredentials? Credentials { get => others.Credentials; set => others.Credentials = value; }

    public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : others.GetProxy(destination);
    public bool IsBypassed(Uri host) => host.IsLoopback || others.IsBypassed(host);
}
