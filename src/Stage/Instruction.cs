using System.Reflection;
using System.Reflection.Emit;

namespace Stage;

/// <summary>One step of compiled code.</summary>
/// <param name="Method">To which it belongs.</param>
/// <param name="Operand">Where in the code its operand begins.</param>
/// <param name="End">Where the next instruction begins.</param>
/// <param name="Token">The number under which the compiler knows what it names.</param>
public readonly record struct Instruction(MethodBase Method, OpCode Code, int Operand, int End, int Token)
{
    /// <summary>The first byte of codes that have two.</summary>
    const byte Prefix = 0xFE;

    static readonly Dictionary<short, OpCode> Codes =
        typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    /// <summary>The method, field or type that it names, made with the types that its own method is made with.</summary>
    public MemberInfo Member => Method.Module.ResolveMember(Token, Method.DeclaringType?.GetGenericArguments(),
        Method.IsGenericMethod ? Method.GetGenericArguments() : null)!;

    public string Text => Method.Module.ResolveString(Token);

    /// <param name="code">All of the method's.</param>
    public static IEnumerable<Instruction> Read(MethodBase method, byte[] code)
    {
        for (int at = 0; at < code.Length;)
        {
            var order = Codes[code[at] == Prefix ? (short)(Prefix << 8 | code[++at]) : code[at]];
            int operand = ++at, number = operand + 4 <= code.Length ? BitConverter.ToInt32(code, operand) : 0;
            at += order.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * number,
                _ => 4,
            };
            yield return new(method, order, operand, at, number);
        }
    }
}
