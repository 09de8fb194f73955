using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;

namespace LocalServer;

/// <summary>Where to listen. Other computers are served only over HTTPS, with a certificate.</summary>
/// <param name="Name">What others call this computer, where the certificate doesn't tell.</param>
public sealed record Door(IPAddress Address, int Port, X509Certificate2? Certificate = null, string Name = "")
{
    /// <summary>Any free port of this computer, for this computer only.</summary>
    public static Door Own { get; } = new(IPAddress.Loopback, 0);

    /// <summary>Where games find it, but for the port. Those elsewhere believe only a name for which the certificate vouches.</summary>
    internal string Root =>
        Certificate is null ? $"http://{Bracketed(Address)}" : $"https://{(Name != "" ? Name : SingleName(Certificate))}";

    static string SingleName(X509Certificate2 certificate) => NamesOf(certificate).FirstOrDefault(static name => name != "" && !name.Contains('*'))
        ?? throw new ArgumentException("The certificate names no single computer: say with --name what others call this one.");

    static IEnumerable<string> NamesOf(X509Certificate2 certificate)
    {
        var names = certificate.Extensions.OfType<X509SubjectAlternativeNameExtension>().ToList();
        return
        [
            .. names.SelectMany(static known => known.EnumerateDnsNames()),
            .. names.SelectMany(static known => known.EnumerateIPAddresses()).Select(Bracketed),
            certificate.GetNameInfo(X509NameType.DnsName, false),
        ];
    }

    static string Bracketed(IPAddress address) => address.AddressFamily is AddressFamily.InterNetworkV6 ? $"[{address}]" : $"{address}";
}
