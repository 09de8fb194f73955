namespace LocalServer;

/// <summary>The server's memory is whole, but this version cannot read it.</summary>
public sealed class LaterVersionException(string file) : Exception($"{file} was made by a later version of the server.")
{
    public string File => file;
}
