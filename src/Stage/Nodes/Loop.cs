/*
 * Works out by reflection, once per type, which frame methods a node's class overrides, and keeps
 * a list of shown nodes for each. Enter and Leave read the same cached answer, so a node leaves
 * exactly the lists it joined. Start empties the queue of newcomers, and the other passes skip a
 * node until its IsStarted is set. An exception from one node is reported and the rest still get
 * their call.
 */
using System.Reflection;

namespace Stage;

/// <summary>
/// Calls the shown nodes each frame, in the order in which they were shown. Only nodes that override an operation
/// stand in its list, so that a thousand pictures cost nothing.
/// </summary>
sealed class Loop
{
    [Flags]
    enum Calls { None = 0, Start = 1, Update = 2, FixedUpdate = 4, LateUpdate = 8 }

    static readonly Dictionary<Type, Calls> CallsOfType = [];
    readonly List<Node> _starting = [];
    readonly Round _update = new(), _fixedUpdate = new(), _lateUpdate = new();

    /// <summary>Nodes in a stable order that may come and go while they are being called.</summary>
    sealed class Round
    {
        readonly List<Node?> _nodes = [];
        int _left;

        public void Add(Node node) => _nodes.Add(node);

        public void Remove(Node node)
        {
            int at = _nodes.LastIndexOf(node);
            if (at < 0)
                return;
            // Leaves a hole, since removing here would shift the indices under a running Call. If
            // A hides B in [A, B, C], the list becomes [A, null, C], C is still reached, and the
            // holes go after the pass.
            _nodes[at] = null;
            _left++;
        }

        public void Call(Action<Node> operation)
        {
            // The count is taken beforehand, so nodes added during the pass wait for the next one.
            for (int i = 0, count = _nodes.Count; i < count; i++)
                if (_nodes[i] is { IsStarted: true } node)
                    try
                    {
                        operation(node);
                    }
                    catch (Exception error)
                    {
                        Fault.Report(error);
                    }
            if (_left == 0)
                return;
            _nodes.RemoveAll(static node => node is null);
            _left = 0;
        }
    }

    static Calls CallsOf(Type type)
    {
        if (CallsOfType.TryGetValue(type, out var calls))
            return calls;
        // The enum names must match the node's methods, as Start does OnStart; a name not found
        // would count as overridden for every type.
        foreach (var call in Enum.GetValues<Calls>())
            if (call != Calls.None && type.GetMethod("On" + call, BindingFlags.Instance | BindingFlags.NonPublic, [])?.DeclaringType != typeof(Node))
                calls |= call;
        return CallsOfType[type] = calls;
    }

    public void Enter(Node node)
    {
        var calls = CallsOf(node.GetType());
        if (!node.IsStarted)
        {
            // Without an OnStart of its own, a node counts as started at once; otherwise Call
            // would pass over it.
            if (calls.HasFlag(Calls.Start))
                _starting.Add(node);
            else
                node.IsStarted = true;
        }
        if (calls.HasFlag(Calls.Update))
            _update.Add(node);
        if (calls.HasFlag(Calls.FixedUpdate))
            _fixedUpdate.Add(node);
        if (calls.HasFlag(Calls.LateUpdate))
            _lateUpdate.Add(node);
    }

    public void Leave(Node node)
    {
        var calls = CallsOf(node.GetType());
        if (!node.IsStarted)
            _starting.Remove(node);
        if (calls.HasFlag(Calls.Update))
            _update.Remove(node);
        if (calls.HasFlag(Calls.FixedUpdate))
            _fixedUpdate.Remove(node);
        if (calls.HasFlag(Calls.LateUpdate))
            _lateUpdate.Remove(node);
    }

    /// <summary>Starts whatever was shown since the last frame, and what that shows in turn.</summary>
    public void Start()
    {
        // Nodes shown by an OnStart join the end and start in this same run; the cap stops an
        // endless chain, leaving the rest queued.
        for (int i = 0; _starting.Count > 0 && i < 10_000; i++)
        {
            var node = _starting[0];
            _starting.RemoveAt(0);
            // Set before the call, so a node whose OnStart throws, or hides and shows it again, is
            // not started twice.
            node.IsStarted = true;
            try
            {
                node.OnStart();
            }
            catch (Exception error)
            {
                Fault.Report(error);
            }
        }
    }

    public void Update() => _update.Call(static node => node.OnUpdate());
    public void FixedUpdate() => _fixedUpdate.Call(static node => node.OnFixedUpdate());
    public void LateUpdate() => _lateUpdate.Call(static node => node.OnLateUpdate());
}
