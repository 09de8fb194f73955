using Bake.Tables;

namespace Bake.Checks;

/// <summary>Finds rows that break a rule or name what does not exist, and says so by table, row and column.</summary>
public sealed class TableCheck(GameTables tables, IReadOnlySet<string> terms, BakedAssets assets)
{
    public List<string> Faults { get; } = [];

    /// <summary>Begins the rules of a table. It must have rows, each with a key of its own.</summary>
    public Rules<T> Table<T>(Func<T, object> key) where T : MasterDataBase => new(this, tables.Rows<T>(), key);

    public bool Exists(string address) => assets.Has(address);

    /// <summary>Whether an asset lies somewhere below a folder.</summary>
    public bool Exists(string folder, string name) => assets.Has(folder, name);

    public bool HasTerm(string term) => terms.Contains(term);

    string AddressOf(Action<ResourceManager> register) => assets.AddressOf(register);

    public sealed class Rules<T> where T : MasterDataBase
    {
        readonly TableCheck _check;
        readonly IReadOnlyList<T> _rows;
        readonly Func<T, object> _key;
        readonly string _table = GameTables.KindOf(typeof(T)).ToString();

        internal Rules(TableCheck check, IReadOnlyList<T> rows, Func<T, object> key)
        {
            (_check, _rows, _key) = (check, rows, key);
            if (rows.Count == 0)
                check.Faults.Add($"{_table}: there is no row, and the game does not start a trip without.");
            Tell(rows.GroupBy(key).Where(same => same.Count() > 1).Select(same => (same.First(), $"this key stands {same.Count()} times.")));
        }

        /// <summary>Something that at least one row must be.</summary>
        public Rules<T> Needs(string what, Func<T, bool> isIt, int number = 1)
        {
            if (_rows.Count(isIt) < number)
                _check.Faults.Add($"{_table}: {what} is missing.");
            return this;
        }

        /// <summary>The same for each of several things.</summary>
        public Rules<T> NeedsEach<TThing>(string what, IEnumerable<TThing> things, Func<T, TThing> found)
        {
            if (things.Except(_rows.Select(found)).ToArray() is { Length: > 0 } missing)
                _check.Faults.Add($"{_table}: {what} {FirstOf(missing)} {(missing.Length > 1 ? "are" : "is")} missing.");
            return this;
        }

        public Rules<T> Rule(string column, Func<T, bool> holds, string fault) =>
            Tell(_rows.Where(row => !holds(row)).Select(row => (row, $"{column} {fault}.")));

        /// <summary>What a column names must stand in another table.</summary>
        public Rules<T> Names<TKey>(string column, Func<T, IEnumerable<TKey>> named, IEnumerable<TKey> known, string table)
        {
            var there = known.ToHashSet();
            return Tell(from row in _rows
                        from name in named(row).Distinct()
                        where !there.Contains(name)
                        select (row, $"{column} names {name}, which is not in {table}."));
        }

        public Rules<T> Names<TKey>(string column, Func<T, TKey> named, IEnumerable<TKey> known, string table) =>
            Names(column, row => [named(row)], known, table);

        public Rules<T> HasText(Func<T, string> term) =>
            Tell(_rows.Where(row => !_check.HasTerm(term(row))).Select(row => (row, $"there is no text {term(row)}.")));

        /// <summary>What a column names must have been drawn.</summary>
        public Rules<T> IsDrawn(string column, Func<T, string> name, Action<ResourceManager, T> register, Func<T, bool>? when = null) =>
            Tell(from row in _rows.Where(when ?? (_ => true))
                 let address = _check.AddressOf(resources => register(resources, row))
                 where !_check.Exists(address)
                 select (row, $"{column} names {name(row)}, but nothing is drawn as {address}."));

        /// <summary>What is wrong with many rows in the same way is one fault.</summary>
        Rules<T> Tell(IEnumerable<(T Row, string Fault)> found)
        {
            _check.Faults.AddRange(from one in found
                                   group _key(one.Row) by one.Fault into rows
                                   select $"{_table} {FirstOf([.. rows])}: {rows.Key}");
            return this;
        }

        static string FirstOf<TKey>(TKey[] keys) => keys is [var only] ? $"{only}" : $"{keys[0]} and {keys.Length - 1} more";
    }
}
