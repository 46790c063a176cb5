using Grpc.Core.Interceptors;
using Quelto.Norvek.Settings;

namespace Quelto.Norvek;

/// <summary>How the server gets its channel and loses it.</summary>
public sealed partial class NorvekServer
{
    public async Task InitializeAsync(NorvekEnvironmentDefinition environment)
    {
        if (string.IsNullOrEmpty(environment.host)) throw new ArgumentException("Server URL cannot be null or empty", nameof(environment.host));
        if (string.IsNullOrEmpty(environment.serverKey)) throw new ArgumentException("Server key cannot be null or empty", nameof(environment.serverKey));
        if (IsInitialized)
        {
            NorvekLogger.Server.Warn("Server already initialized");
            return;
        }
        (ServerUrl, ServerKey) = (environment.host, environment.serverKey);
        ShutdownChannel();
        _rawChannel = _channelFactory.CreateChannel(environment.host);
        Channel = _callInterceptors.OfType<Interceptor>().Aggregate(_rawChannel.CreateCallInvoker(), static (inner, next) => inner.Intercept(next));
        if (!await TryInitializeClients())
        {
            NorvekLogger.Server.Error("Failed to initialize clients, some features might not work as expected!");
            ShutdownChannel();
            return;
        }
        try
        {
            await Task.WhenAll(_clients.Values.OfType<IPostInitializable>().Select(static client => client.PostInitializeAsync()).ToArray());
            foreach (IInterceptor interceptor in _callInterceptors) interceptor.Start();
        }
        catch
        {
            ShutdownChannel();
            throw;
        }
        IsInitialized = true;
    }

    public void PrepareForReinitialization() => IsInitialized = false;

    public Task ShutdownAsync()
    {
        try
        {
            foreach (IInterceptor interceptor in _callInterceptors) interceptor.Stop();
            foreach (INorvekClient client in _clients.Values) (client as IDisposable)?.Dispose();
            _clients.Clear();
            ShutdownChannel();
            IsInitialized = false;
            return Task.CompletedTask;
        }
        catch (Exception exception) { return Task.FromException(exception); }
    }

    /// <summary>Goes on with the other clients when one fails.</summary>
    async Task<bool> TryInitializeClients()
    {
        bool isFaulty = false;
        List<Task> tasks = [];
        foreach (INorvekClient client in _clients.Values)
        {
            string name = client.GetType().FullName!;
            NorvekLogger.Server.Info("Initializing client " + name);
            try
            {
                if (client is IInitializableAsync slow) tasks.Add(slow.InitializeAsync(this));
                else if (client is IInitializable quick) quick.Initialize(this);
            }
            catch (Exception exception)
            {
                NorvekLogger.Server.Exception(exception, "Failed to initialize client " + name);
                isFaulty = true;
            }
        }
        try { await Task.WhenAll(tasks); }
        catch (Exception exception)
        {
            NorvekLogger.Server.Exception(exception, "Failed to initialize async clients");
            isFaulty = true;
        }
        return !isFaulty;
    }

    /// <summary>Only disposing a channel ends its calls and its cookies.</summary>
    void ShutdownChannel()
    {
        _rawChannel?.Dispose();
        (_rawChannel, Channel) = (null, null);
    }
}
