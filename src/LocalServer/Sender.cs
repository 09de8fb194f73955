using System.Net;
using System.Net.Sockets;

namespace LocalServer;

/// <summary>The computer that a request comes from, or its network.</summary>
static class Sender
{
    public static string Of(HttpContext http) => At(http.Connection.RemoteIpAddress ?? IPAddress.None);

    /// <summary>Under IPv6 one sender has addresses without end, which begin alike. Those of a local network do, whoever has them.</summary>
    public static string At(IPAddress address) =>
        address.IsIPv4MappedToIPv6 ? $"{address.MapToIPv4()}"
        : address.AddressFamily is AddressFamily.InterNetworkV6 && !address.IsIPv6LinkLocal ? Convert.ToHexString(address.GetAddressBytes(), 0, 8)
        : $"{address}";
}
