using Grpc.Net.Client;

namespace Quelto.Norvek;

public interface INorvekChannelFactory
{
    GrpcChannel CreateChannel(string serverUrl);
}
