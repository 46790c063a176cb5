namespace Quelto.Norvek.Internal;

/// <summary>Keeps a closing channel from closing the handler that all channels share.</summary>
sealed class NonDisposingDelegatingHandler(HttpMessageHandler inner) : DelegatingHandler(inner)
{
    protected override void Dispose(bool disposing) { }
}
