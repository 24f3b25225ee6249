using System.Net;
using System.Net.Sockets;

namespace Engine;

/// <summary>
/// The way to a server. Its name may stand for several addresses, and some may be dead from here: many networks promise IPv6 and lose
/// what is sent over it.
/// </summary>
public static class Route
{
    /// <summary>Until the next address is tried, too, beside those that are still silent.</summary>
    static readonly TimeSpan _moment = TimeSpan.FromSeconds(0.3);

    /// <summary>A connection with the address that answers first.</summary>
    public static async Task<Socket> Find(IPAddress[] addresses, int port, CancellationToken stop)
    {
        using var found = CancellationTokenSource.CreateLinkedTokenSource(stop);
        var isOver = found.Token;
        Task<Socket>[] ways = [.. addresses.Select((address, place) => Try(address, _moment * place))];
        await foreach (var way in Task.WhenEach(ways))
            if (way.IsCompletedSuccessfully)
            {
                found.Cancel();
                return way.Result;
            }
        return await ways[^1];

        async Task<Socket> Try(IPAddress address, TimeSpan delay)
        {
            await Task.Delay(delay, isOver);
            Socket socket = new(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            try
            {
                await socket.ConnectAsync(address, port, isOver);
                return socket;
            }
            catch
            {
                socket.Dispose();
                throw;
            }
        }
    }
}
