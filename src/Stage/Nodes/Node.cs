using System.Runtime.InteropServices;

namespace Stage;

/// <summary>
/// A thing in the scene: it has a place, children, and a life. Controls, dialogs, scene managers and units
/// derive from it and build their children in the constructor.
/// <para>
/// Life: a node that stands in the <see cref="Engine"/>'s tree and is active, together with all above it, is
/// <see cref="IsShown"/>. <see cref="OnWake"/> runs when it is shown for the first time, <see cref="OnEnable"/> each time,
/// <see cref="OnStart"/> before its first frame, then <see cref="OnUpdate"/> and its kin every frame until
/// <see cref="OnDisable"/>. What a node started (routines, tweens, held switches) ends as soon as it is hidden.
/// </para>
/// </summary>
public partial class Node
{
    static int _lastId;
    readonly List<Node> _children = [];
    List<IOwned>? _owned;
    CancellationTokenSource? _gone;
    bool _isActive = true, _isAwake;
    internal bool IsStarted;

    /// <summary>Unique for the life of the process.</summary>
    public int Id { get; } = ++_lastId;

    /// <summary>What scripts and tests find it by; the type's name unless set.</summary>
    public string Name { get => field ?? GetType().Name; set; }

    public Node? Parent { get; private set; }

    /// <summary>In drawing order: the last one lies on top.</summary>
    public IReadOnlyList<Node> Children => _children;

    internal ReadOnlySpan<Node> ChildSpan => CollectionsMarshal.AsSpan(_children);

    /// <summary>Destroyed for good.</summary>
    public bool IsGone { get; private set; }

    /// <summary>Active itself and below active nodes only, in the engine's tree.</summary>
    public bool IsShown { get; private set; }

    /// <summary>Shown, or about to be: children follow whatever is shown above them, whose <see cref="OnEnable"/> may move them already.</summary>
    internal bool Appears
    {
        get
        {
            var node = this;
            while (!node.IsShown && node._isActive && node.Parent is { } parent)
                node = parent;
            return node.IsShown;
        }
    }

    /// <summary>Its own switch; it counts only while all above it are on as well.</summary>
    public bool IsActive
    {
        get => _isActive;
        set
        {
            if (_isActive == value || IsGone)
                return;
            _isActive = value;
            Parent?.ChildrenChanged();
            try
            {
                UpdateShown();
            }
            catch when (value)
            {
                IsActive = false; // half of it would lie in front of the rest, where nobody could close it
                throw;
            }
        }
    }

    /// <summary>Cancelled when the node is destroyed: for awaiting answers nobody will want then.</summary>
    public CancellationToken Gone => IsGone ? new(true) : (_gone ??= new()).Token;

    /// <summary>Puts <paramref name="child"/> on top of the children; from elsewhere it moves here with its local place.</summary>
    public T Add<T>(T child) where T : Node
    {
        Insert(child, _children.Count);
        return child;
    }

    /// <summary>Puts <paramref name="child"/> at a place among the children, 0 being the lowest.</summary>
    public void Insert(Node child, int index)
    {
        if (IsGone || child.IsGone)
            throw new InvalidOperationException($"{(IsGone ? this : child)} is destroyed");
        for (var node = this; node != null; node = node.Parent)
            if (node == child)
                throw new InvalidOperationException($"{child} cannot lie below itself");
        var old = child.Parent;
        if (old != null)
        {
            old._children.Remove(child);
            old.ChildrenChanged();
        }
        _children.Insert(Math.Clamp(index, 0, _children.Count), child);
        child.Parent = this;
        child.SpaceChanged();
        ChildrenChanged();
        child.UpdateShown();
    }

    /// <summary>Takes the node out of the tree without destroying it.</summary>
    public void Detach()
    {
        if (Parent is not { } parent)
            return;
        parent._children.Remove(this);
        Parent = null;
        parent.ChildrenChanged();
        UpdateShown();
    }

    /// <summary>Place among the siblings; setting it moves the node up or down in drawing order.</summary>
    public int Order
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is not { } parent)
                return;
            parent._children.Remove(this);
            parent._children.Insert(Math.Clamp(value, 0, parent._children.Count), this);
            parent.ChildrenChanged();
        }
    }

    public void ToFront() => Order = int.MaxValue;

    /// <summary>Ends the node and everything below it, at once.</summary>
    public void Destroy()
    {
        if (IsGone)
            return;
        Detach();
        End();
    }

    void End()
    {
        IsGone = true;
        for (int i = _children.Count - 1; i >= 0 && i < _children.Count; i--)
            _children[i].End();
        ReleaseOwned(gone: true);
        LeaveBy(static node => node._gone?.Cancel());
        if (_isAwake)
            LeaveBy(static node => node.OnDestroy());
        _children.Clear();
        Parent = null;
    }

    public void DestroyChildren()
    {
        while (_children.Count > 0)
            _children[^1].Destroy();
    }

    /// <summary>The first node of a type at or below this one, parents before children; hidden ones only if asked for.</summary>
    public T? Find<T>(bool hidden = false) where T : class
    {
        if (this is T found)
            return found;
        foreach (var child in _children)
            if ((hidden || child._isActive) && child.Find<T>(hidden) is { } below)
                return below;
        return null;
    }

    /// <summary>All nodes of a type below this one, hidden ones too.</summary>
    public IEnumerable<T> All<T>() where T : class =>
        _children.SelectMany(static child => child is T found ? child.All<T>().Prepend(found) : child.All<T>());

    /// <summary>The nearest node of a type at or above this one.</summary>
    public T? Above<T>() where T : class
    {
        for (var node = this; node != null; node = node.Parent)
            if (node is T found)
                return found;
        return null;
    }

    void UpdateShown()
    {
        bool shown = _isActive && !IsGone && (Parent?.IsShown ?? IsRoot);
        if (shown == IsShown)
        {
            if (!shown)
                ReleaseOwned(gone: false); // of one that was about to be shown
            return;
        }
        IsShown = shown;
        if (shown)
        {
            if (!_isAwake)
            {
                _isAwake = true;
                OnWake();
            }
            if (!IsShown)
                return; // waking may hide or destroy it again
            Engine.Current.Loop.Enter(this);
            OnArrange();
            OnEnable();
        }
        else
        {
            Engine.Current.Loop.Leave(this);
            ReleaseOwned(gone: false);
            LeaveBy(static node => node.OnDisable());
        }
        for (int i = 0; i < _children.Count && IsShown == shown; i++)
        {
            var child = _children[i];
            child.UpdateShown();
            if (i >= _children.Count || _children[i] != child)
                i = -1; // others have come or gone by that, and nobody may be left out
        }
    }

    /// <summary>One step on its way out. If it fails, the others follow all the same: whatever stayed behind would run on unseen.</summary>
    void LeaveBy(Action<Node> step)
    {
        try
        {
            step(this);
        }
        catch (Exception error)
        {
            Fault.Report(error);
        }
    }

    internal virtual bool IsRoot => false;

    /// <summary>Ties something to the node's time on show: it is told once when the node is hidden or destroyed.</summary>
    internal void Own(IOwned thing) => (_owned ??= []).Add(thing);

    internal void Disown(IOwned thing) => _owned?.Remove(thing);

    /// <summary>A routine has failed here, which would have switched off in the end what it held, such as the cover that blocks touches.</summary>
    internal void LetGo()
    {
        for (int i = (_owned?.Count ?? 0) - 1; i >= 0; i--)
            (_owned![i] as HeldSwitch)?.Off();
    }

    /// <summary>Ties a subscription or other resource to the node's life: it is disposed when the node is destroyed.</summary>
    public T Keep<T>(T resource) where T : IDisposable
    {
        if (IsGone)
            resource.Dispose();
        else
            Own(new Kept(resource, outlivesHiding: true));
        return resource;
    }

    /// <summary>The same for the time until it is hidden.</summary>
    public void KeepWhileShown(IDisposable resource)
    {
        if (IsShown)
            Own(new Kept(resource, outlivesHiding: false));
        else
            resource.Dispose();
    }

    /// <summary>Whatever moves or waits here and below arrives at once. What goes round for ever goes on.</summary>
    public void Hasten()
    {
        // What arrives may begin something else, or take nodes away.
        for (int i = (_owned?.Count ?? 0) - 1; i >= 0; i--)
            if (i < _owned!.Count)
                _owned[i].Hasten();
        for (int i = _children.Count - 1; i >= 0; i--)
            if (i < _children.Count)
                _children[i].Hasten();
    }

    sealed class Kept(IDisposable resource, bool outlivesHiding) : IOwned
    {
        public bool OutlivesHiding => outlivesHiding;
        public void Release() => resource.Dispose();
    }

    void ReleaseOwned(bool gone)
    {
        for (int i = (_owned?.Count ?? 0) - 1; i >= 0; i--)
        {
            if (i >= _owned!.Count)
                continue; // releasing one thing may release others
            var thing = _owned[i];
            if (!gone && thing.OutlivesHiding)
                continue;
            _owned.RemoveAt(i);
            try
            {
                thing.Release();
            }
            catch (Exception error)
            {
                Fault.Report(error);
            }
        }
    }

    /// <summary>Once, when first shown.</summary>
    protected virtual void OnWake() { }
    /// <summary>Each time it is shown.</summary>
    protected virtual void OnEnable() { }
    /// <summary>Once, before its first frame.</summary>
    protected internal virtual void OnStart() { }
    /// <summary>Every frame.</summary>
    protected internal virtual void OnUpdate() { }
    /// <summary>Every step of <see cref="Time.FixedStep"/> scaled seconds: none in a pause, several a frame at high speed.</summary>
    protected internal virtual void OnFixedUpdate() { }
    /// <summary>Every frame, after routines and tweens have moved everything.</summary>
    protected internal virtual void OnLateUpdate() { }
    /// <summary>Each time it is hidden, also when it is destroyed while shown.</summary>
    protected virtual void OnDisable() { }
    /// <summary>Once, if it ever woke.</summary>
    protected virtual void OnDestroy() { }

    public override string ToString() => $"{Name} #{Id}";
}

/// <summary>Something that a node started and that must not outlast it.</summary>
interface IOwned
{
    /// <summary>Ends with the node's life, not with its time on show.</summary>
    bool OutlivesHiding => false;
    void Release();

    /// <summary>Arrives now where it would arrive some time.</summary>
    void Hasten() { }
}
