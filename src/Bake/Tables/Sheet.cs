using System.Collections;
using System.ComponentModel.DataAnnotations;
using System.Reflection;
using System.Text.Json;

namespace Bake.Tables;

/// <summary>
/// Reads a file of content/tables. Its first line names the columns, each further line is a row with a word for each, "-"
/// where nothing is to be said. Indented lines go on with the row above: a column, then its value. # begins a remark.
/// <para>A share can be written as 35%, a list with commas, and what belongs together in it with colons: 150:2%,151:1%.</para>
/// </summary>
public static class Sheet
{
    public static IReadOnlyList<SheetRow> Read(string file)
    {
        var name = Path.GetFileName(file);
        string[]? columns = null;
        var rows = new List<SheetRow>();
        foreach (var (i, whole) in File.ReadLines(Recipe.Allow(file)).Index())
        {
            var place = $"{name}:{i + 1}";
            var line = whole.Split('#')[0].TrimEnd();
            if (line == "")
                continue;
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (columns == null)
                columns = words;
            else if (char.IsWhiteSpace(line[0]) && rows is [.., var last])
                last.Add(words[0], string.Join(' ', words[1..]), place);
            else if (words.Length != columns.Length)
                throw new FormatException($"{place}: the row has {words.Length} words for {columns.Length} columns.");
            else if (columns[0] is "Id" or "Kind" && rows.Find(row => row[columns[0]] == words[0]) is { } same)
                throw new FormatException($"{place}: {words[0]} stands in {same.Place} already.");
            else
                rows.Add(new(place, columns.Zip(words)));
        }
        return rows;
    }

    public static IReadOnlyList<T> Read<T>(string file) => [.. Read(file).Select(row => row.To<T>())];
}

/// <summary>A row of a <see cref="Sheet"/>: the value of each column, and where it stands.</summary>
public sealed class SheetRow(string place, IEnumerable<(string Column, string Value)> cells)
{
    readonly Dictionary<string, string> _cells = cells.Where(cell => cell.Value != "-").ToDictionary(cell => cell.Column, cell => cell.Value);

    public string Place => place;
    public IReadOnlyDictionary<string, string> Cells => _cells;
    public string this[string column] => _cells.TryGetValue(column, out var value)
        ? value : throw new FormatException($"{place}: {column} is missing.");

    public void Add(string column, string value, string where)
    {
        if (value == "" || !_cells.TryAdd(column, value))
            throw new FormatException($"{where}: {column} has no value or two.");
    }

    public T To<T>() => (T)To(typeof(T));

    /// <summary>Makes a record whose properties have the names of the columns.</summary>
    public object To(Type type)
    {
        var constructor = type.GetConstructors()[0];
        var parameters = constructor.GetParameters();
        var made = constructor.Invoke(
            [.. parameters.Select(p => _cells.TryGetValue(p.Name!, out var text)
                ? Allowed(p, Value(p.ParameterType, text, p.Name!)) : Missing(p))]);
        foreach (var (column, text) in _cells.ExceptBy(parameters.Select(p => p.Name), cell => cell.Key))
        {
            var property = type.GetProperty(column) is { CanWrite: true } found
                ? found : throw new FormatException($"{place}: there is no column {column}.");
            property.SetValue(made, Value(property.PropertyType, text, column));
        }
        return made;
    }

    object? Missing(ParameterInfo parameter) =>
        parameter.HasDefaultValue ? parameter.DefaultValue : throw new FormatException($"{place}: {parameter.Name} is missing.");

    object Allowed(ParameterInfo column, object value)
    {
        foreach (var limit in column.GetCustomAttributes<ValidationAttribute>())
            if (!limit.IsValid(value))
                throw new FormatException($"{place}: {limit.FormatErrorMessage(column.Name!)}");
        return value;
    }

    object Value(Type type, string text, string column)
    {
        try
        {
            return Value(type, text);
        }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException or JsonException)
        {
            throw new FormatException($"{place}: {column} cannot be {text}.", e);
        }
    }

    static object Value(Type type, string text)
    {
        if (type == typeof(string))
            return text;
        if (type.IsGenericType && typeof(IEnumerable).IsAssignableFrom(type))
            return List(type.GenericTypeArguments[0], text.Split(','));
        if (type.IsEnum)
            return Enum.Parse(type, text);
        if (type == typeof(bool))
            return text == "yes" ? true : throw new FormatException();
        if (text.EndsWith('%'))
            return Convert.ChangeType(decimal.Parse(text[..^1]) / 100, type);
        return type.IsPrimitive
            ? Convert.ChangeType(text, type)
            : JsonSerializer.Deserialize($"\"{text}\"", type, MasterJson.Options)!;
    }

    static Array List(Type type, string[] texts)
    {
        var list = Array.CreateInstance(type, texts.Length);
        foreach (var (i, text) in texts.Index())
            list.SetValue(type.IsPrimitive || type.IsEnum ? Value(type, text) : Parts(type, text.Split(':')), i);
        return list;
    }

    static object Parts(Type type, string[] texts)
    {
        var made = Activator.CreateInstance(type)!;
        foreach (var (property, text) in type.GetProperties().Zip(texts))
            property.SetValue(made, Value(property.PropertyType, text));
        return made;
    }
}

/// <summary>How many values a list must have. For a number, <see cref="RangeAttribute"/> says how small and how large it can be.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
sealed class ValuesAttribute(int number) : LengthAttribute(number, number)
{
    public override string FormatErrorMessage(string name) => $"{name} needs {MinimumLength} values.";
}

/// <summary>How small and how large each value of a list can be.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
sealed class EachAttribute(int least, int most) : RangeAttribute(least, most)
{
    public override bool IsValid(object? value) => value is IReadOnlyList<int> numbers && numbers.All(number => base.IsValid(number));
    public override string FormatErrorMessage(string name) => $"Each value of {name} must be between {Minimum} and {Maximum}.";
}
