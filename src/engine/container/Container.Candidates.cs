namespace Vell.Engine;

public sealed partial class Container
{
    /// <summary>The bindings that may answer a request, nearest context first.</summary>
    sealed class Candidates
    {
        readonly List<List<Binding>> levels = [];
        Binding? only;

        public bool IsEmpty => levels.Count == 0;

        public void Add(List<Binding> level)
        {
            levels.Add(level);
            if (levels.Count == 1 && level.Count == 1 && level[0].Condition == null) only = level[0];
        }

        public Binding? Choose(in Injection request)
        {
            if (only is { Condition: null }) return only;
            foreach (var level in levels)
                if (Choose(level, request) is { } binding) return binding;
            return null;
        }

        static Binding? Choose(List<Binding> level, in Injection request)
        {
            Binding? best = null;
            bool isAmbiguous = false;
            foreach (var binding in level)
            {
                if (binding.Condition?.Invoke(request) == false) continue;
                if (best == null || best.Condition == null && binding.Condition != null) (best, isAmbiguous) = (binding, false);
                else if (best.Condition == null || binding.Condition != null) isAmbiguous = true;
            }
            if (isAmbiguous)
                throw new ContainerException(
                    $"Several bindings of '{best!.Owner.Name}' answer for {request.Contract.Readable()}; {DescribeReceiver(request)} wants one");
            return best;
        }
    }
}
