/*
 * Installs the roles, then runs the chosen benchmarks; an unknown argument ends it with 1.
 */
#include <benchmark/benchmark.h>

#include "wiring.h"

int main(int count, char** arguments) {
  InstallRoles();
  benchmark::Initialize(&count, arguments);
  if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
  benchmark::RunSpecifiedBenchmarks();
  benchmark::Shutdown();
}
